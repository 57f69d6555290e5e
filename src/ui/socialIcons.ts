/** By the name that the server gives a piece of social news. Any other gets a bell. */
export const SOCIAL_ICONS = new Map([
  ['eye', '👁️'],
  ['heart', '❤️'],
  ['star', '⭐'],
  ['bookmark', '🔖'],
  ['gem', '💎'],
]);
