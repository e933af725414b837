import { decodeUriRepeatedly, isForbiddenAssetPath } from '../../content/assets/asset-references';
import { isCardImageServiceUrl } from '../../content/cards/faces/card-picture';
import { SERVER_ORIGIN } from '../../core/api/origin';

const PACK_ASSET = /^pack-asset:\/\/[^/]*/i;
/** Where the service keeps pictures, some of which may not be shown. */
const KEPT_PICTURES = /(?:^|\/)(?:assets\/extracted|encyclopedia\/images)\/(.*)/is;
const PACK_IMAGE = /^\/?images\/(.*)/is;

/** Whether a picture that somebody has shared may not be shown: publisher artwork, or one from anywhere else. */
export function isBlockedCardShareImage(reference: string): boolean {
  if (PACK_ASSET.test(reference)) return isBlockedPath(reference.replace(PACK_ASSET, ''), true);
  // As browsers read it, who see another address behind blanks, line breaks and either kind of slashes.
  const url = URL.parse(reference) ?? URL.parse(reference, SERVER_ORIGIN);
  if (url?.origin !== SERVER_ORIGIN) return isCardImageServiceUrl(reference) === null;
  // A path is judged as it was written, too: nobody climbs out of a folder without a reason.
  const paths = URL.canParse(reference) ? [url.pathname] : [url.pathname, reference];
  return paths.some((path) => isBlockedPath(path, false));
}

function isBlockedPath(path: string, isInPack: boolean): boolean {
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
