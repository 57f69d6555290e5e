export interface ForegroundRoutes {
  onMessagePress(
    matchId?: string,
    characterId?: string,
    characterName?: string,
    characterAvatar?: string,
  ): void;
  onNewMatchPress(characterId?: string): void;
  onDailyGemsPress(): void;
  onStaminaRecoveryPress(matchId?: string, characterId?: string, characterName?: string): void;
}

export async function createNotificationChannels(): Promise<boolean> {
  return true;
}

export function configureForegroundNotificationBehavior(): void {}

export function setupForegroundNotificationHandler(_routes: ForegroundRoutes): () => void {
  return () => {};
}
