/** The calls about one house. */
export function housePath(houseId: string, ...parts: string[]): string {
  return ['/api/groups', ...[houseId, ...parts].map(encodeURIComponent)].join('/');
}

/** Its page in the client. */
export function houseRoute(houseId: string): string {
  return `/social/houses/${encodeURIComponent(houseId)}`;
}

export function houseManagePath(houseId: string): string {
  return `${houseRoute(houseId)}/manage`;
}
