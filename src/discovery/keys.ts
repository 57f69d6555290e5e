/** These belong to the device and outlast a sign-out. Each is "true" or missing. */
export const DISCOVERY_FLAGS = {
  feedbackShown: 'discovery_feedback_shown',
  exploreVisited: 'explore_tab_visited',
} as const;

/** In the place of a category's key: the most popular characters that players have made. */
export const POPULAR_CUSTOMS_CATEGORY_KEY = '__popular_customs__';
