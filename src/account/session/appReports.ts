import { APIService } from '@/api/apiService';
import { collectClientInfo } from '@/api/clientInfo';
import { API_ENDPOINTS } from '@/api/endpoints';
import { logger } from '@/core/logger';

const { OPEN, CLOSE } = API_ENDPOINTS.APP_STATE;

/** Tells the server that the app is in use. Nothing depends on it, so it never fails outward. */
export async function markAppOpen(): Promise<void> {
  try {
    await APIService.post(OPEN, { client_info: await collectClientInfo() });
  } catch (error) {
    logger.warn('[AppState] Failed to mark app as open:', error);
  }
}

export async function markAppClose(): Promise<void> {
  try {
    await APIService.post(CLOSE);
  } catch (error) {
    logger.warn('[AppState] Failed to mark app as closed:', error);
  }
}

export const appReports = { markAppOpen, markAppClose };
