import { device } from '@/platform/device';

import { CONFIG } from '../config';
import { buildContentReportBody } from '../contentReport';
import { API_ENDPOINTS } from '../endpoints';

import type { ApiClient } from './apiClient';

/** What users tell the makers. */
export function feedbackCalls(client: ApiClient) {
  async function submitFeedback(form: FormData): Promise<unknown> {
    return client.postForm(API_ENDPOINTS.FEEDBACK.SUBMIT, form, {
      timeout: CONFIG.API_TIMEOUT_LONG,
      headers: {
        'X-App-Version': device.appVersion ?? '1.0.0',
        'X-OS': `android ${device.osVersion ?? ''}`.trim(),
        'X-Device-Model': await device.getModel(),
      },
    });
  }

  return {
    submitFeedback,

    reportMessage(...report: Parameters<typeof buildContentReportBody>): Promise<unknown> {
      const form = new FormData();
      form.append('category', 'content_report');
      form.append('body', buildContentReportBody(...report));
      return submitFeedback(form);
    },
  };
}
