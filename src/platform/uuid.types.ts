export interface Uuid {
  random(): string;
}
