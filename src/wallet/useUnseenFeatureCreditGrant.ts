export function useUnseenFeatureCreditGrant(_surface: string, _featureType: string) {
  return { hasUnseen: false, markSeen: (): void => {} };
}
