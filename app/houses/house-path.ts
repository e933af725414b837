import { houseRoute } from '#shared/links/place-routes';

/** The API path of a House or something in it: `housePath(id, 'events')`. */
export function housePath(houseId: string, ...parts: string[]): string {
  return ['/api/groups', ...[houseId, ...parts].map(encodeURIComponent)].join('/');
}

export function houseManagePath(houseId: string): string {
  return `${houseRoute(houseId)}/manage`;
}
