/*
 * Holds the server's addresses, as strings where the path is fixed and as functions where it takes
 * an id. Both go through the apiUrl tag, which escapes what is inserted and puts the primary
 * origin in front. The origin is fixed when the module loads; Failover.resolveApiUrl later
 * exchanges it for the active one, which it recognizes by this very prefix.
 */
import { CONFIG } from './config';
import type { Id } from './types';

/**
 * The address of a server path: apiUrl`/api/matches/${matchId}/state`.
 * Ids also come from pushes and links, so each stays one segment of the path, whatever it holds.
 */
export function apiUrl(path: TemplateStringsArray, ...ids: Id[]): string {
  // String.raw does the weaving here: it takes the literal pieces and puts one encoded id between
  // each two. Without ids the single piece comes back as it is.
  return CONFIG.API_BASE_URL + String.raw({ raw: path }, ...ids.map(encodeSegment));
}

function encodeSegment(id: Id): string {
  // This turns "a/b?c#d" into "a%2Fb%3Fc%23d", so an id can neither add a segment nor start a
  // query or a fragment. Dots pass through it unchanged, hence the next step: ".." becomes
  // "%252E%252E", while "a.b" stays as it is.
  const text = encodeURIComponent(id);
  // Escaped once, dots alone still mean "this folder" and "the one above".
  return /^\.{1,2}$/.test(text) ? text.replace(/\./g, '%252E') : text;
}

/**
 * The fixed addresses are built once, at load; those with ids are built afresh on each call. The
 * HTTP method is not part of an entry, so the caller has to choose it, and two entries may give
 * the same address.
 */
export const API_ENDPOINTS = {
  AUTH: {
    GOOGLE_SIGNIN: apiUrl`/api/auth/google/signin`,
    GOOGLE_SIGNIN_TOKEN: apiUrl`/api/auth/google/signin-token`,
    APPLE_SIGNIN: apiUrl`/api/auth/apple/signin`,
    REFRESH: apiUrl`/api/auth/refresh`,
    LOGOUT: apiUrl`/api/auth/logout`,
    DEV_LOGIN: apiUrl`/api/auth/dev/login`,
  },
  USERS: {
    ME: apiUrl`/api/users/me`,
    BY_ID: (userId: Id) => apiUrl`/api/users/${userId}`,
    FEATURE_CREDITS: apiUrl`/api/users/me/feature-credits`,
  },
  PERSONAS: {
    LIST: apiUrl`/api/personas`,
    CREATE: apiUrl`/api/personas/create`,
    BY_ID: (personaId: Id) => apiUrl`/api/personas/${personaId}`,
    // Updating has a path of its own, unlike deleting.
    UPDATE: (personaId: Id) => apiUrl`/api/personas/${personaId}/update`,
    // The same address as BY_ID; only the HTTP method tells the two requests apart.
    DELETE: (personaId: Id) => apiUrl`/api/personas/${personaId}`,
    ACTIVATE: (personaId: Id) => apiUrl`/api/personas/${personaId}/activate`,
    DATING_STATE: (personaId: Id) => apiUrl`/api/personas/${personaId}/dating-state`,
    RADAR_CHART: (personaId: Id) => apiUrl`/api/personas/${personaId}/radar-chart`,
    INSIGHT: (personaId: Id) => apiUrl`/api/personas/${personaId}/insight`,
    SHARE: (personaId: Id) => apiUrl`/api/personas/${personaId}/share`,
    PERSONALITY_PROFILE: (personaId: Id) => apiUrl`/api/personas/${personaId}/personality-profile`,
  },
  CHARACTERS: {
    LIST: apiUrl`/api/characters`,
    BY_ID: (characterId: Id) => apiUrl`/api/characters/${characterId}`,
    SWIPE_DECK: apiUrl`/api/characters/deck`,
    // The path ends in "match", not in the name of the entry.
    SWIPE: (characterId: Id) => apiUrl`/api/characters/${characterId}/match`,
    // Both ids are needed, the character's first: ids 5 and 9 give
    // "/api/characters/5/images/9/unlock".
    UNLOCK_IMAGE: (characterId: Id, imageId: Id) =>
      apiUrl`/api/characters/${characterId}/images/${imageId}/unlock`,
    SUPER_LIKE: (characterId: Id) => apiUrl`/api/characters/${characterId}/super-like`,
  },
  CATEGORIES: { LIST: apiUrl`/api/categories` },
  PAYMENT: { USER_STATE: apiUrl`/api/users/me/state` },
  STORE: {
    CLAIM_DAILY_GEMS: apiUrl`/api/store/daily-gems/claim`,
    BANNERS: apiUrl`/api/store/banners`,
  },
  CHECK_IN: {
    STATUS: apiUrl`/api/check-in/status`,
    CLAIM: apiUrl`/api/check-in/claim`,
  },
  EXPLORE: {
    STATUS: apiUrl`/api/explore/status`,
    REFILL: apiUrl`/api/explore/refill`,
  },
  MATCHES: {
    LIST: apiUrl`/api/matches`,
    // The bare address of the match, with nothing in it that says delete: the HTTP method has to.
    DELETE: (matchId: Id) => apiUrl`/api/matches/${matchId}`,
    STATE: (matchId: Id) => apiUrl`/api/matches/${matchId}/state`,
    STAMINA: (matchId: Id) => apiUrl`/api/matches/${matchId}/stamina`,
    // Lies below the STAMINA address and differs from it by the last segment alone.
    STAMINA_REFILL: (matchId: Id) => apiUrl`/api/matches/${matchId}/stamina/refill`,
    GALLERY: (matchId: Id) => apiUrl`/api/matches/${matchId}/gallery`,
    // The photo is addressed inside its match, so its id alone is not enough.
    GALLERY_PHOTO_DELETE: (matchId: Id, photoId: Id) =>
      apiUrl`/api/matches/${matchId}/gallery/${photoId}`,
    FACTS: (matchId: Id) => apiUrl`/api/matches/${matchId}/facts`,
    APOLOGY: (matchId: Id) => apiUrl`/api/matches/${matchId}/apology`,
    NARRATION: (matchId: Id) => apiUrl`/api/matches/${matchId}/narration`,
    CHAT: {
      MESSAGES: (matchId: Id) => apiUrl`/api/matches/${matchId}/chat/messages`,
      SEND: (matchId: Id) => apiUrl`/api/matches/${matchId}/chat/send`,
      SUGGEST: (matchId: Id) => apiUrl`/api/matches/${matchId}/chat/suggest`,
      MARK_READ: (matchId: Id) => apiUrl`/api/matches/${matchId}/chat/mark_read`,
      // Here the message id ends the path, while REACT puts it before the verb. Both parameters
      // have the same type, so the compiler does not notice when they are swapped.
      UNSEND: (matchId: Id, messageId: Id) =>
        apiUrl`/api/matches/${matchId}/chat/unsend/${messageId}`,
      REACT: (matchId: Id, messageId: Id) =>
        apiUrl`/api/matches/${matchId}/chat/messages/${messageId}/react`,
      // Approving and declining are two addresses that differ in one word, not one address with an
      // answer in it.
      APPROVE_AI_IMAGE: (matchId: Id, messageId: Id) =>
        apiUrl`/api/matches/${matchId}/chat/approve_image_message/${messageId}`,
      DECLINE_AI_IMAGE: (matchId: Id, messageId: Id) =>
        apiUrl`/api/matches/${matchId}/chat/decline_image_message/${messageId}`,
      UNLOCK_VOICE_MESSAGE: (matchId: Id, messageId: Id) =>
        apiUrl`/api/matches/${matchId}/chat/unlock_voice_message/${messageId}`,
      UPLOAD_PHOTO: (matchId: Id) => apiUrl`/api/matches/${matchId}/chat/upload-photo`,
      COUPLE_SELFIE: (matchId: Id) => apiUrl`/api/matches/${matchId}/chat/couple-selfie`,
    },
    DATE: {
      STATUS: (matchId: Id) => apiUrl`/api/matches/${matchId}/date/status`,
      PENDING: (matchId: Id) => apiUrl`/api/matches/${matchId}/date/pending`,
      REQUEST: (matchId: Id) => apiUrl`/api/matches/${matchId}/date/request`,
      START: (matchId: Id) => apiUrl`/api/matches/${matchId}/date/start`,
      // The date id stands where STATUS, PENDING, REQUEST and START have a fixed word, so an id of
      // "status" would give the STATUS address.
      DETAILS: (matchId: Id, dateId: Id) => apiUrl`/api/matches/${matchId}/date/${dateId}`,
      ENTER: (matchId: Id, dateId: Id) => apiUrl`/api/matches/${matchId}/date/${dateId}/enter`,
      SKIP: (matchId: Id, dateId: Id) => apiUrl`/api/matches/${matchId}/date/${dateId}/skip`,
      // The path says "response", not "respond".
      RESPOND: (matchId: Id, dateId: Id) => apiUrl`/api/matches/${matchId}/date/${dateId}/response`,
      COMPLETE: (matchId: Id, dateId: Id) =>
        apiUrl`/api/matches/${matchId}/date/${dateId}/complete`,
      // The turn goes in as a plain number and is the last segment: match 12, date 34 and turn 2
      // give "/api/matches/12/date/34/scene/2".
      SCENE_STATUS: (matchId: Id, dateId: Id, turn: number) =>
        apiUrl`/api/matches/${matchId}/date/${dateId}/scene/${turn}`,
      SELFIES: (matchId: Id, dateId: Id) => apiUrl`/api/matches/${matchId}/date/${dateId}/selfies`,
    },
  },
  SOCIAL_NOTIFICATIONS: {
    LIST: apiUrl`/api/v1/social-notifications`,
    MARK_READ: apiUrl`/api/v1/social-notifications/read`,
  },
  NOTIFICATIONS: {
    MARK_ALL_SEEN: apiUrl`/api/notifications/mark-all-seen`,
    STARTUP: apiUrl`/api/notifications/startup`,
  },
  PUSH: {
    // Takes the id of a push notification. The entry of the same name under
    // SOCIAL_NOTIFICATIONS_V2 leads to another path, so the two are not interchangeable.
    MARK_ACTIONED: (notificationId: Id) =>
      apiUrl`/api/push/notifications/${notificationId}/actioned`,
  },
  SOCIAL_NOTIFICATIONS_V2: {
    // In spite of the V2 in the group's name the path is under v1, like that of
    // SOCIAL_NOTIFICATIONS.
    MARK_ACTIONED: (notificationId: Id) =>
      apiUrl`/api/v1/social-notifications/${notificationId}/actioned`,
  },
  ONBOARDING: {
    STATUS: apiUrl`/api/onboarding/status`,
    // Any string is accepted and escaped; the type does not check that such a step exists.
    STEP: (step: string) => apiUrl`/api/onboarding/step/${step}`,
    COMPLETE: apiUrl`/api/onboarding/complete`,
  },
  HEALTH: apiUrl`/health`,
  APP_STATE: {
    OPEN: apiUrl`/api/app/open`,
    CLOSE: apiUrl`/api/app/close`,
  },
  ATTRIBUTION: {
    DEVICE: apiUrl`/api/attribution/device`,
    INSTALL: apiUrl`/api/attribution/install`,
  },
  FEEDBACK: { SUBMIT: apiUrl`/api/feedback` },
  ADS: {
    CLAIM: apiUrl`/api/ads/claim`,
    STATUS: apiUrl`/api/ads/status`,
    // Here the inserted value belongs to the query, not the path. The same escaping serves:
    // "a+b/c" becomes "a%2Bb%2Fc", and an "&" could not start another parameter.
    CLAIM_STATUS: (claimToken: string) => apiUrl`/api/ads/claim-status?claim_token=${claimToken}`,
    STORE_GEMS_STATUS: apiUrl`/api/ads/store-gems-status`,
    REPORT_REVENUE: apiUrl`/api/ads/report-revenue`,
    REJECT_CLAIM: apiUrl`/api/ads/reject-claim`,
  },
  ENERGY: {
    STATE: apiUrl`/api/energy`,
    RESTORE: apiUrl`/api/energy/restore`,
  },
  FEATURES: apiUrl`/api/features`,
  I18N: { LANGUAGES: apiUrl`/api/i18n/languages` },
} as const;
