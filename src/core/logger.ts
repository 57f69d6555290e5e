/** A raw HTTP failure carries its whole request, bearer token included: only these three may be seen. */
function withoutRequest(value: unknown): unknown {
  if (typeof value !== 'object' || value === null || !('isAxiosError' in value)) return value;
  const failure = value as { message?: string; code?: string; response?: { status?: number } };
  return { message: failure.message, status: failure.response?.status, code: failure.code };
}

const silent = (..._values: unknown[]): void => {};

export const logger = {
  log: silent,
  debug: silent,
  info: silent,
  warn: silent,
  error(...values: unknown[]): void {
    // eslint-disable-next-line no-console -- the one place that writes
    console.error(...values.map(withoutRequest));
  },
};
