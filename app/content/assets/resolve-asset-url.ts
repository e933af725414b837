import { IMAGE_PACK_ID } from '#shared/packs/pack-ids';
import { SERVER_ORIGIN } from '../../core/api/origin';
import { desktopBridge } from '../../core/device/desktop-bridge';
import { isBlockedAssetReference } from './asset-references';
import { needsServerPortrait } from './pack-portraits';

const SERVER_FILES = [
  /(?:^|\/)(assets\/extracted\/shared\/.+)/,
  /(?:^|\/)(assets\/extracted\/characters\/[a-z0-9-]{1,64}\/silhouette\/[a-z0-9-]+\.svg)$/,
];
const PORTRAIT = /(?:^|\/)(assets\/extracted\/characters\/([a-z0-9-]{1,64})\/portrait\.(?:jpg|png))$/;

/** Paths of files in an installed pack → the folder in the pack. */
const PACK_FILES = [
  { pattern: /(?:^|\/)assets\/extracted\/characters\/([^/]+\/.+)/, folder: 'images' },
  { pattern: /backgrounds\/(.+)/, folder: 'backgrounds' },
  { pattern: /rulebook\/(.+)/, folder: 'rulebook' },
];
const CHARACTER_FILE = /(?:^|\/)(assets\/extracted\/characters\/.+)/;

/**
 * Returns the URL for a picture path from game data or a screen: on the service, in an installed pack or beside the
 * page. "" for pictures that must not be shown.
 */
export function resolveAssetUrl(reference: string, packId: string = IMAGE_PACK_ID): string {
  if (isBlockedAssetReference(reference)) return '';
  const serverFile = serverFileOf(reference);
  if (serverFile) return `${SERVER_ORIGIN}/${serverFile}`;
  const packFile = desktopBridge() && packFileOf(reference);
  return packFile ? `pack-asset://${packId}/${packFile}` : pageFileOf(reference);
}

function serverFileOf(reference: string): string | undefined {
  for (const pattern of SERVER_FILES) {
    const file = pattern.exec(reference)?.[1];
    if (file) return file;
  }
  const [, portrait, hero] = PORTRAIT.exec(reference) ?? [];
  return hero && needsServerPortrait(hero) ? portrait : undefined;
}

function packFileOf(reference: string): string | undefined {
  for (const { pattern, folder } of PACK_FILES) {
    const file = pattern.exec(reference)?.[1];
    if (file) return `${folder}/${file}`;
  }
}

function pageFileOf(reference: string): string {
  const characterFile = CHARACTER_FILE.exec(reference)?.[1];
  if (characterFile) return `../../${characterFile}`;
  return reference.startsWith('/') ? `.${reference}` : reference;
}
