/** The API path of a shop or something in it: `shopPath(shopId, 'staff', playerId)`. */
export function shopPath(shopId: string, ...parts: readonly string[]): string {
  return ['/shops', ...[shopId, ...parts].map(encodeURIComponent)].join('/');
}
