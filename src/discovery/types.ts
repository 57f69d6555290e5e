/** An AI character that the user can meet. */
export interface Character {
  character_id: string;
  name: string;
}

declare module '@/core/navigation.types' {
  interface RootStackRoutes {
    CharacterDetail: { character: Character };
  }
}
