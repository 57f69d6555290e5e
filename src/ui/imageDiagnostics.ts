/*
 * Reports why a picture failed to load and, on the first report for a host and category, sends two
 * kinds of probe. One asks for the picture's headers, the other compares the trace page of the
 * image host with that of the API's host. Three module-level sets remember what was done and so
 * limit the requests. Failed requests come back from timedFetch as ordinary results, so they are
 * reported like answers.
 */
import { CONFIG } from '@/api/config';
import { stripQueryStrings } from '@/core/diagnostics';
import { withTimeLimit } from '@/core/timeLimit';
import { network } from '@/platform/network';
import { productAnalytics } from '@/platform/productAnalytics';

interface FailureEvent {
  error: string;
}

const TIME_LIMIT = 5000;
const MAX_MESSAGE_LENGTH = 300;

// A broken host costs a handful of requests in a run of the app, however many pictures fail.
const reported = new Set<string>();
/**
 * These two hold plain hosts, while reported holds pairs of host and category. A second category
 * on the same host is thus reported, but not probed again.
 */
const probed = new Set<string>();
const traced = new Set<string>();

/** Finds out why a picture couldn't be loaded and tells product analytics. It never rejects. */
export async function diagnoseImageError(url: string, event: FailureEvent): Promise<void> {
  const { host, firstReport } = await reportImageError(url, event);
  if (!firstReport) return;
  // Neither probe is awaited, so the caller waits for the report alone.
  void probeImageFailure(url);
  void probeCfTraceWithApiControl(host);
}

const CATEGORIES: [category: string, signs: RegExp][] = [
  ['tls', /certificate|ssl|tls|secure connection|trust|handshake/],
  ['dns', /cannot find host|host not found|cannot connect/],
  ['timeout', /timed out|timeout/],
  ['cancelled', /cancel|aborted/],
  ['http_401', /401|unauthorized/],
  ['http_403', /403|forbidden/],
  ['http_404', /404|not found/],
  ['http_4xx', /400|bad request/],
  ['http_5xx', /500|502|503|504/],
];

export function categorizeImageError(message: unknown): string {
  const text = String(message ?? '').toLowerCase();
  // The first matching row decides, so their order counts: 'Host not found' is 'dns', though the
  // 'http_404' row would match it too.
  return CATEGORIES.find(([, signs]) => signs.test(text))?.[0] ?? 'unknown';
}

/** What may be told of an address: never its token, never the whole path. */
export function sanitizeUrl(url: string) {
  // All unreadable addresses share the host 'invalid' and so count as one host in the limits.
  if (!URL.canParse(url)) {
    return { host: 'invalid', pathPrefix: '', hasToken: false, hasTransform: false };
  }
  const { host, pathname, searchParams } = new URL(url);
  // At most two segments of the path are kept: '/images/42/cover.jpg' becomes '/images/42'.
  return {
    host,
    pathPrefix: `/${pathname.split('/').filter(Boolean).slice(0, 2).join('/')}`,
    hasToken: searchParams.has('token'),
    hasTransform: ['w', 'h', 'q', 'f'].some((name) => searchParams.has(name)),
  };
}

export async function reportImageError(url: string, event: FailureEvent) {
  const { host, pathPrefix, hasToken, hasTransform } = sanitizeUrl(url);
  const message = withoutQueries(event.error);
  const category = categorizeImageError(message);

  const key = `${host}|${category}`;
  if (reported.has(key)) return { host, category, firstReport: false };
  // Marked before the first await; otherwise pictures failing at the same moment would all be
  // reported.
  reported.add(key);

  // An unknown connection leaves two fields null but doesn't stop the report.
  const connection = await network.getState().catch(() => null);
  productAnalytics.capture('image_load_failed', {
    host,
    path_prefix: pathPrefix,
    has_token: hasToken,
    has_transform: hasTransform,
    error_category: category,
    error_message: message.slice(0, MAX_MESSAGE_LENGTH),
    connection_type: connection?.type ?? null,
    is_internet_reachable: connection?.isInternetReachable ?? null,
  });
  return { host, category, firstReport: true };
}

export async function probeImageFailure(url: string): Promise<void> {
  const { host } = sanitizeUrl(url);
  if (probed.has(host)) return;
  probed.add(host);

  // HEAD asks for the headers without the picture itself.
  const answer = await withTimeLimit(TIME_LIMIT, (signal) =>
    timedFetch(url, 'HEAD', signal, /certificate|ssl/),
  );
  // A failed request has no response, so all its headers are reported as null.
  const header = (name: string) => answer.response?.headers.get(name) ?? null;
  productAnalytics.capture('image_probe_result', {
    host,
    status: answer.status,
    cf_ray: header('cf-ray'),
    cf_cache_status: header('cf-cache-status'),
    x_cache: header('x-cache'),
    cache_control: header('cache-control'),
    x_image_blurred: header('x-image-blurred'),
    server: header('server'),
    elapsed_ms: answer.elapsedMs,
    probe_error: answer.probeError,
  });
}

/** The CDN's trace page tells which of its places the device reached, and how. */
export async function fetchTrace(host: string, signal: AbortSignal) {
  const { response, ...answer } = await timedFetch(
    `https://${host}/cdn-cgi/trace`,
    'GET',
    signal,
    /certificate|ssl|tls/,
  );
  // A refused or unreadable page counts as empty text, which gives an empty trace.
  const text = response?.ok ? await response.text().catch(() => '') : '';
  // Drops lines without a name before the '='. The rest are split at the first '=' only, so
  // 'a=b=c' gives a the value 'b=c'.
  const lines = text.split('\n').filter((line) => line.indexOf('=') > 0);
  const trace: Partial<Record<string, string>> = Object.fromEntries(
    lines.map((line) => [
      line.slice(0, line.indexOf('=')),
      line.slice(line.indexOf('=') + 1).trim(),
    ]),
  );
  return { ...answer, trace };
}

export async function probeCfTraceWithApiControl(host: string): Promise<void> {
  if (traced.has(host)) return;
  traced.add(host);

  const apiHost = publicApiHost();
  // Both traces run side by side under one time limit. The API's host is for comparison and is
  // left out when it isn't public or is the image host itself.
  const [image, api] = await withTimeLimit(TIME_LIMIT, (signal) =>
    Promise.all([
      fetchTrace(host, signal),
      apiHost && apiHost !== host ? fetchTrace(apiHost, signal) : null,
    ]),
  );

  productAnalytics.capture('image_cf_trace', {
    api_host_resolved: apiHost,
    api_will_probe: api !== null,
    host,
    status: image.status,
    elapsed_ms: image.elapsedMs,
    probe_error: image.probeError,
    cf_colo: image.trace.colo ?? null,
    cf_tls: image.trace.tls ?? null,
    cf_kex: image.trace.kex ?? null,
    cf_http: image.trace.http ?? null,
    cf_sni: image.trace.sni ?? null,
    cf_warp: image.trace.warp ?? null,
    cf_gateway: image.trace.gateway ?? null,
    cf_visit_scheme: image.trace.visit_scheme ?? null,
    cf_loc: image.trace.loc ?? null,
    api_host: apiHost,
    api_status: api?.status ?? null,
    api_elapsed_ms: api?.elapsedMs ?? null,
    api_probe_error: api?.probeError ?? null,
    api_cf_colo: api?.trace.colo ?? null,
    api_cf_tls: api?.trace.tls ?? null,
    api_cf_kex: api?.trace.kex ?? null,
    api_cf_http: api?.trace.http ?? null,
    api_cf_sni: api?.trace.sni ?? null,
  });
}

/** A server on the developer's own network has no CDN to ask. */
function publicApiHost(): string | null {
  if (!URL.canParse(CONFIG.API_BASE_URL)) return null;
  // The test needs the name without its port: 'localhost:3000' has the hostname 'localhost'. The
  // result keeps the port, since the trace address is built from it.
  const { host, hostname } = new URL(CONFIG.API_BASE_URL);
  return /^localhost$|^127\.|^192\.168\.|\.local$/.test(hostname) ? null : host;
}

async function timedFetch(url: string, method: string, signal: AbortSignal, tlsSigns: RegExp) {
  const start = Date.now();
  try {
    const response = await fetch(url, { method, signal });
    // An HTTP error arrives here as well, so a 404 is reported as a number; the worded states are
    // for requests that got no answer.
    return {
      response,
      status: response.status,
      probeError: null,
      elapsedMs: Date.now() - start,
    };
  } catch (error) {
    const probeError = withoutQueries(error).slice(0, MAX_MESSAGE_LENGTH);
    return {
      // Each engine words an abort differently.
      status: signal.aborted ? 'probe_timeout' : failureStatus(probeError.toLowerCase(), tlsSigns),
      probeError,
      elapsedMs: Date.now() - start,
    };
  }
}

function failureStatus(message: string, tlsSigns: RegExp): string {
  // Checked first, so a certificate message that also mentions a host isn't taken for a DNS
  // failure.
  if (tlsSigns.test(message)) return 'tls_failure';
  return message.includes('host') ? 'dns_failure' : 'network_failure';
}

/** Messages of failed requests quote the address, and with it the token. */
function withoutQueries(error: unknown): string {
  return stripQueryStrings(String(error ?? ''));
}
