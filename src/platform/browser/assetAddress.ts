/** Where the bundler serves a required asset in the browser: a text, or a record for pictures. */
export function assetAddress(asset: unknown): string {
  return typeof asset === 'object' && asset !== null && 'uri' in asset
    ? String(asset.uri)
    : String(asset);
}
