import { decodeUriRepeatedly, isForbiddenAssetPath } from '../../content/assets/asset-references';
import { isCardImageServiceUrl } from '../../content/cards/faces/card-picture';
import { SERVER_ORIGIN } from '../../core/api/origin';

const PACK_ASSET = /^pack-asset:\/\/[^/]*/i;
const HAS_SCHEME = /^[a-z][a-z0-9+.-]*:/i;
/** Where the service keeps pictures, some of which may not be shown. */
const KEPT_PICTURES = /(?:^|\/)(?:assets\/extracted|encyclopedia\/images)\/(.*)/is;
const PACK_IMAGE = /^\/?images\/(.*)/is;

/** Whether a picture that somebody has shared may not be shown: publisher artwork, or one from anywhere else. */
export function isBlockedCardShareImage(reference: string): boolean {
  const isInPack = PACK_ASSET.test(reference);
  // Browsers take both slashes for the start of another address.
  const isPath = !HAS_SCHEME.test(reference) && !/^[\\/]{2}/.test(reference);
  const isOurs = isInPack || isPath || URL.parse(reference)?.origin === SERVER_ORIGIN;
  if (!isOurs) return isCardImageServiceUrl(reference) === null;

  const path = isInPack ? reference.replace(PACK_ASSET, '') : (URL.parse(reference)?.pathname ?? reference);
  const decoded = decodeUriRepeatedly(path.replace(/[?#].*/s, ''))?.replaceAll('\\', '/');
  if (decoded === undefined) return true;
  const kept = KEPT_PICTURES.exec(decoded);
  if (kept) return isForbiddenAssetPath(kept[1] ?? '');
  if (!isInPack) return false;
  const image = PACK_IMAGE.exec(decoded)?.[1];
  if (image === undefined) return true;
  return (
    isForbiddenAssetPath(`characters/${image}`) ||
    isForbiddenAssetPath(`shared/${image.replace(/^[^/]*\//, '')}`)
  );
}
