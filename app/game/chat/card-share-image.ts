import { decodeUriRepeatedly, isForbiddenAssetPath } from '../../content/assets/asset-references';
import { isCardImageServiceUrl } from '../../content/cards/faces/card-picture';
import { SERVER_ORIGIN } from '../../core/api/origin';

const PACK_ASSET = /^pack-asset:\/\/[^/]*/i;
/** Folders of the service that also contain pictures of publishers, which must not be shown. */
const KEPT_PICTURES = /(?:^|\/)(?:assets\/extracted|encyclopedia\/images)\/(.*)/is;
const PACK_IMAGE = /^\/?images\/(.*)/is;

/** Whether a shared picture must not be shown, because it is publisher artwork or comes from an unknown origin. */
export function isBlockedCardShareImage(reference: string): boolean {
  if (PACK_ASSET.test(reference)) return isBlockedPath(reference.replace(PACK_ASSET, ''), true);
  // Parse it as the browser will: leading spaces, line breaks and backslashes can turn a path into another origin.
  const url = URL.parse(reference) ?? URL.parse(reference, SERVER_ORIGIN);
  if (url?.origin !== SERVER_ORIGIN) return isCardImageServiceUrl(reference) === null;
  // Also check the path as written: `URL` resolves "..", which could hide a forbidden folder from the check.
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
