import type { ParsedLink } from '../links.types';

export function parseLink(url: string): ParsedLink {
  const { protocol, pathname, searchParams } = new URL(url);
  return {
    scheme: protocol.slice(0, -1),
    path: pathname,
    queryParams: Object.fromEntries(searchParams),
  };
}
