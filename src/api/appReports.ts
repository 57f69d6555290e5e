import { logger } from '@/core/logger';

import { APIService } from './apiService';
import { collectClientInfo } from './clientInfo';
import { API_ENDPOINTS } from './endpoints';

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

const appReports = { markAppOpen, markAppClose };
export default appReports;
