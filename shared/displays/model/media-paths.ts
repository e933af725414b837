const MEDIA_PATH = /^\/uploads\/shop-media\/[A-Za-z0-9-]{1,36}\/[0-9a-f]{32}\.(?:png|jpg|jpeg|webp|gif)$/;
const SHOP_IMAGE_PATH = /^\/uploads\/shops\/[A-Za-z0-9_-]{1,120}\.(?:png|jpg|jpeg|webp|gif)$/;
const SHOP_IMAGE_PATH_MAX = 200;

const QR_IMAGE = /^data:image\/png;base64,[A-Za-z0-9+/]+={0,2}$/;
const QR_IMAGE_MAX = 60_000;

function whenMatching(pattern: RegExp, max: number, value: unknown): string {
  return typeof value === 'string' && value.length <= max && pattern.test(value) ? value : '';
}

/** The path if it belongs to a picture in a shop's media library, else "". TVs load no other pictures. */
export function safeMediaUrl(value: unknown): string {
  return whenMatching(MEDIA_PATH, Number.POSITIVE_INFINITY, value);
}

/** The same for a shop's logo and banner. */
export function safeShopImageUrl(value: unknown): string {
  return whenMatching(SHOP_IMAGE_PATH, SHOP_IMAGE_PATH_MAX, value);
}

export function safeQrImage(value: unknown): string {
  return whenMatching(QR_IMAGE, QR_IMAGE_MAX, value);
}
