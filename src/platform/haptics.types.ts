/**
 * Names feedback by its meaning, leaving the vibration itself to each implementation.
 */
export interface Haptics {
  impact(strength: 'light' | 'medium' | 'heavy'): Promise<void>;
  notification(kind: 'success' | 'warning' | 'error'): Promise<void>;
  selection(): Promise<void>;
}
