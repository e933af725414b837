import { safeQrImage, safeShopImageUrl } from '#shared/displays/model/media-paths';
import { isHttpUrl } from '#shared/lib/urls';

/** Of the service, where uploaded pictures lie. Mounting a hub sets it. */
let assetOrigin = '';

export function setAssetOrigin(given: unknown): void {
  const origin = typeof given === 'string' ? given.trim().replace(/\/+$/, '') : '';
  assetOrigin = /^https?:\/\/[^/?#\s]+$/i.test(origin) ? origin : '';
}

/** The address of a page of the service itself. */
export function servicePage(path: string): string {
  return assetOrigin + path;
}

const MEDIA = /^\/uploads\/shop-media\/[\w-]+\/[\w-]+\.(?:png|jpe?g|webp|gif)$/i;
const UPLOAD = /^\/uploads\/[\w-]+\/[\w.-]+\.(?:png|jpe?g|webp|gif)$/i;

function textIn(value: unknown): string {
  return typeof value === 'string' ? value.trim() : '';
}

/** Where a picture lies that data names; "" for what may be none. */
export function safeImageUrl(value: unknown): string {
  const address = textIn(value);
  if (isHttpUrl(address) && !/[\s<>"']/.test(address)) return address;
  return MEDIA.test(address) || UPLOAD.test(address) ? assetOrigin + address : '';
}

/** The same for pictures of a shop's media library alone. */
export function safeMediaUrl(value: unknown): string {
  const address = textIn(value);
  return MEDIA.test(address) ? assetOrigin + address : '';
}

/** Where a picture of a drawn TV screen lies; "" for one that a TV wouldn't load either. */
export function displayImageUrl(source: string): string {
  const path = assetOrigin && source.startsWith(assetOrigin) ? source.slice(assetOrigin.length) : source;
  if (MEDIA.test(path) || safeShopImageUrl(path)) return assetOrigin + path;
  return safeQrImage(source);
}
