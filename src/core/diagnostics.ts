import { logger } from './logger';

type ErrorKind = 'property_storage_limit' | 'stack_overflow' | 'out_of_memory' | 'unknown';
type DiagnosticProperties = Record<string, unknown>;
type ErrorReporter = (event: string, properties: DiagnosticProperties) => void;

const MAX_MESSAGE_LENGTH = 500;
const MAX_STACK_LENGTH = 2000;

let reporter: ErrorReporter | null = null;

export function setErrorReporter(next: ErrorReporter | null): void {
  reporter = next;
}

export function classifyError(message: string): ErrorKind {
  if (/property storage exceeds/i.test(message)) return 'property_storage_limit';
  if (/maximum call stack|stack overflow/i.test(message)) return 'stack_overflow';
  if (/out of memory|\boom\b/i.test(message)) return 'out_of_memory';
  return 'unknown';
}

/** Addresses of images carry an access token in their query string. */
export function stripQueryStrings(text: string): string {
  return text.replace(/\?[\w.%~-]+=[^\s"'<>()]*/g, '');
}

export function reportSuppressedError(message: string, context: DiagnosticProperties = {}): void {
  const shown = cut(stripQueryStrings(message), MAX_MESSAGE_LENGTH);
  const errorKind = classifyError(message);
  const shownContext = Object.fromEntries(
    Object.entries(context).map(([key, value]) => [
      key,
      typeof value === 'string' ? stripQueryStrings(value) : value,
    ]),
  );
  logger.error('Suppressed error from UI:', shown, { errorKind, ...shownContext });

  const { stack, ...rest } = shownContext;
  report('frontend_error_suppressed', {
    message: shown,
    error_kind: errorKind,
    ...rest,
    ...(typeof stack === 'string' ? { stack: cut(stack, MAX_STACK_LENGTH) } : {}),
  });
}

export function reportAuthJournalReplay(key: string): void {
  logger.warn(`[auth] replayed pending secure write for ${key} (auto-heal)`);
  report('auth_write_replayed', { key });
}

export function reportAuthWriteFailure(key: string, error?: unknown): void {
  const message = messageOf(error);
  logger.error(`[auth] secure write failed for ${key} after retries`, message);
  report('auth_write_failed', { key, ...cutMessage(message) });
}

export function reportAuthIdentityMismatch(cachedUserId: string | null, tokenUserId: string): void {
  logger.error(
    `[auth] identity mismatch — cached user="${cachedUserId ?? 'none'}" but token user="${tokenUserId}"; repairing from token`,
  );
  report('auth_identity_mismatch', { cached_user_id: cachedUserId, token_user_id: tokenUserId });
}

export function reportAuthReadFailure(reason: string, error?: unknown): void {
  const message = messageOf(error);
  logger.warn(
    `[auth] session read failed — reason="${reason}" (showing login WITHOUT clearing tokens)`,
    message,
  );
  report('auth_read_failed', { reason, ...cutMessage(message) });
}

export function reportAuthCleared(reason: string, extra: DiagnosticProperties = {}): void {
  const stack = new Error(`auth_session_cleared: ${reason}`).stack ?? '';
  logger.warn(`[auth] session cleared — reason="${reason}"`, { ...extra, stack });
  report('auth_session_cleared', { reason, ...extra, stack: cut(stack, MAX_STACK_LENGTH) });
}

function report(event: string, properties: DiagnosticProperties): void {
  try {
    reporter?.(event, properties);
  } catch {
    // Reporting trouble must never make more of it.
  }
}

function cut(text: string, length: number): string {
  return text.length > length ? `${text.slice(0, length)}…` : text;
}

function cutMessage(message: string | undefined): { message?: string } {
  return message ? { message: cut(message, MAX_MESSAGE_LENGTH) } : {};
}

function messageOf(error: unknown): string | undefined {
  if (error instanceof Error) return error.message;
  return error === undefined || error === null ? undefined : String(error);
}
