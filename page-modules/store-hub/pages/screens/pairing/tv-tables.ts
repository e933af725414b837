import { library } from '#modules/kit/frame/libraries';
import type { PillKind } from '#modules/store-hub/kit/pieces';
import { filledText, id, list, optional, type Read, readOr, record, text } from '#shared/lib/reading';
import { ownValue, recordOf } from '#shared/lib/records';

/** Data about TV brands. A host can install it in `QLMR.screens`; without it, the wizard shows general instructions. */

const TvHomeScreen = record({
  key: id,
  name: text,
  /** Whether it has a suitable browser: "works", "one_app", "needs_stick" or "depends". */
  support: text,
  steps: list(filledText),
});
export type TvHomeScreen = Read<typeof TvHomeScreen>;

const TvBrand = record({
  ...TvHomeScreen.fields,
  /** "device" for set-top boxes and sticks. */
  group: text,
  /** Keys of the home screens that TVs of this brand may have. */
  homeScreens: optional(list(id)),
  /** Key of the most common one. */
  usually: text,
});
export type TvBrand = Read<typeof TvBrand>;

const Tables = record({ TV_BRANDS: list(TvBrand), TV_HOME_SCREENS: list(TvHomeScreen) });
const NOTHING_KNOWN = { TV_BRANDS: [], TV_HOME_SCREENS: [] };

export function tvTables(): { brands: TvBrand[]; homeScreens: TvHomeScreen[] } {
  const { TV_BRANDS: brands, TV_HOME_SCREENS: homeScreens } = readOr(
    Tables,
    library('screens'),
    NOTHING_KNOWN,
  );
  return { brands, homeScreens };
}

/** Instructions for a brand, if the host distinguishes them by home screen. */
export function stepsOf(brand: TvBrand, homeScreen: string | null): string[] {
  const { tvBrandSteps } = library('screens');
  if (typeof tvBrandSteps !== 'function') return brand.steps;
  const steps: unknown = tvBrandSteps(brand.key, homeScreen ?? undefined);
  return readOr(list(filledText), steps, brand.steps);
}

const SUPPORT_PILL_KINDS: Readonly<Record<string, PillKind>> = {
  works: 'online',
  needs_stick: 'off',
  depends: 'warn',
};

export function supportPill(support: string): { kind: PillKind; label: string } {
  const { TV_SUPPORT_LABELS: labels } = library('screens');
  const label = ownValue(recordOf(labels), support);
  return {
    kind: ownValue(SUPPORT_PILL_KINDS, support) ?? '',
    label: typeof label === 'string' && label ? label : support.toUpperCase(),
  };
}
