/** Publisher artwork that the service may not show. Paths are relative to the folder of extracted assets. */
const ASSET_DENY_PATTERNS: readonly RegExp[] = [
  /^characters\/[^/]+\/banner\.[^/]*$/,
  /^characters\/[^/]+\/board_panel\.[^/]*$/,
  /^characters\/[^/]+\/(.*\/)?[^/]*hero_board[^/]*$/,
  /^characters\/[^/]+\/ultimate\.[^/]*$/,
  /^characters\/[^/]+\/abilities\/.+$/,
  /^characters\/[^/]+\/cards\/.+$/,
  /^characters\/[^/]+\/cards_sheet\.[^/]*$/,
  /^characters\/[^/]+\/hero_card\.[^/]*$/,
  /^characters\/[^/]+\/rulesheets\/.+$/,
  /^characters\/[^/]+\/cp_dial\.[^/]*$/,
  /^characters\/[^/]+\/health_dial\.[^/]*$/,
  /^characters\/[^/]+\/dice_faces\/.+$/,
  /^characters\/[^/]+\/dice_symbols\/.+$/,
  /^characters\/[^/]+\/dice_faces_reference\.[^/]*$/,
  /^characters\/[^/]+\/abilities_[^/]*$/,
  /^characters\/[^/]+\/dice_reference\.[^/]*$/,
  /^characters\/[^/]+\/upgrade_card[^/]*$/,
  /^characters\/[^/]+\/extra_panel[^/]*$/,
  /^characters\/[^/]+\/extra_wide[^/]*$/,
  /^characters\/[^/]+\/slam_throne\.[^/]*$/,
  /^characters\/[^/]+\/storage_leaflet\.[^/]*$/,
  /^characters\/[^/]+\/portrait_leaflet\.[^/]*$/,
  /^characters\/[^/]+\/portrait_alt\.[^/]*$/,
  /^characters\/[^/]+\/adventures_hero\.[^/]*$/,
  /^characters\/[^/]+\/companions\/.+$/,
  /^characters\/[^/]+\/extras\/.+$/,
  /^shared\/card_back\.[^/]*$/,
  /^shared\/hero_card_back\.[^/]*$/,
  /^shared\/general_cards_sheet\.[^/]*$/,
  /^shared\/general_cards\/.+$/,
  /^shared\/damage_type_chart\.[^/]*$/,
  /^shared\/turn_order\.[^/]*$/,
  /^shared\/slam_throne_back\.[^/]*$/,
  /^shared\/storage_leaflet_back\.[^/]*$/,
  /^shared\/(.*\/)?[^/]*(dice_face|dice_symbol|_dial)[^/]*$/,
  /^banner-review\/.+$/,
  /^rulebook\/.+$/,
];

const isControlCharacter = (char: string) => char < ' ' || char === '\x7f';

/**
 * True for unsafe paths and for publisher artwork. The page checks a path before requesting the file, the main process
 * before serving it. Paths with "%" are denied, because decoding them later could yield another path.
 */
export function isDeniedAssetPath(path: unknown): boolean {
  if (typeof path !== 'string' || path.trim() === '' || path.includes('%')) return true;
  if ([...path].some(isControlCharacter)) return true;
  const segments = pathSegments(path.toLowerCase());
  // Some file systems ignore trailing spaces and dots, which would make a denied file accessible under another name.
  // This also covers "..".
  if (segments.length === 0 || segments.some((segment) => /[ .]$/.test(segment))) return true;
  const normalized = segments.join('/');
  return ASSET_DENY_PATTERNS.some((pattern) => pattern.test(normalized));
}

/** Splits a path at slashes and backslashes. ".." is kept: the caller must reject it. */
export function pathSegments(path: string): string[] {
  return path
    .replaceAll('\\', '/')
    .split('/')
    .filter((segment) => segment !== '' && segment !== '.');
}
