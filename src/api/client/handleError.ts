import type { AxiosError, AxiosResponse } from 'axios';

import { isRecord } from '@/core/isRecord';
import { translator } from '@/i18n/translator';

import { sanitizeErrorMessage } from '../errorText';
import { isTimeout } from '../failures';
import type { ApiError } from '../types';

/** Turns whatever went wrong with a request into the one record that screens know. */
export function handleError(failure: Partial<AxiosError>): ApiError {
  const { response, request, message } = failure;
  if (response) return fromReply(response);
  if (request) {
    const timedOut = isTimeout(failure);
    return {
      detail: translator.t(timedOut ? 'errors.timeout' : 'errors.network'),
      status: 0,
      isTimeout: timedOut,
    };
  }
  return { detail: message || 'An unexpected error occurred' };
}

function fromReply({ status, data: body, headers }: AxiosResponse<unknown>): ApiError {
  if (status >= 500) return { status, detail: translator.t('errors.serviceUnavailable') };
  if (!isRecord(body)) return { status, detail: translator.t('errors.generic') };

  const detailFields = isRecord(body.detail) ? body.detail : {};
  const message = [body.detail, detailFields.message, body.error].find(isText);
  return {
    status,
    ...body,
    ...detailFields,
    detail: sanitizeErrorMessage(message ?? 'An error occurred', translator.t('errors.generic')),
    ...(status === 429 ? retryAfter(headers['retry-after']) : {}),
  };
}

/** The header may also hold a date, which says nothing in seconds. */
function retryAfter(header: string | undefined): Pick<ApiError, 'retry_after'> {
  const seconds = header?.match(/^\d+/)?.[0];
  return seconds ? { retry_after: Number(seconds) } : {};
}

const isText = (value: unknown) => typeof value === 'string' && value !== '';
