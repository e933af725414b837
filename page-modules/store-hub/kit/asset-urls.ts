import { safeQrImage, safeShopImageUrl } from '#shared/displays/model/media-paths';
import { isHttpUrl } from '#shared/lib/urls';

/** Origin of the service, which hosts uploaded pictures. Set when a hub is mounted. */
let assetOrigin = '';

export function setAssetOrigin(given: unknown): void {
  const origin = typeof given === 'string' ? given.trim().replace(/\/+$/, '') : '';
  assetOrigin = /^https?:\/\/[^/?#\s]+$/i.test(origin) ? origin : '';
}

/** The URL of a page on the service. */
export function servicePage(path: string): string {
  return assetOrigin + path;
}

const MEDIA = /^\/uploads\/shop-media\/[\w-]+\/[\w-]+\.(?:png|jpe?g|webp|gif)$/i;
const UPLOAD = /^\/uploads\/[\w-]+\/[\w.-]+\.(?:png|jpe?g|webp|gif)$/i;

function textIn(value: unknown): string {
  return typeof value === 'string' ? value.trim() : '';
}

/** The URL of a picture named in the data, or "" if it isn't safe to load. */
export function safeImageUrl(value: unknown): string {
  const address = textIn(value);
  if (isHttpUrl(address) && !/[\s<>"']/.test(address)) return address;
  return MEDIA.test(address) || UPLOAD.test(address) ? assetOrigin + address : '';
}

/** Like `safeImageUrl`, but only for pictures of a shop's media library. */
export function safeMediaUrl(value: unknown): string {
  const address = textIn(value);
  return MEDIA.test(address) ? assetOrigin + address : '';
}

/** The URL of a picture within a drawn TV screen, or "" if a TV wouldn't load it either. */
export function displayImageUrl(source: string): string {
  const path = assetOrigin && source.startsWith(assetOrigin) ? source.slice(assetOrigin.length) : source;
  if (MEDIA.test(path) || safeShopImageUrl(path)) return assetOrigin + path;
  return safeQrImage(source);
}
