import type { CSSProperties } from 'react';
import { heroSilhouettePath, type SilhouetteVariant } from '#shared/codex/silhouettes';
import { styleVariables } from '../../../core/kit/style-variables';
import { resolveAssetUrl } from '../../assets/resolve-asset-url';

function cssUrl(path: string): string {
  return `url("${resolveAssetUrl(path)}")`;
}

/**
 * The style for an element that shows a hero's silhouette. It contains the pictures for both themes. Null for invalid
 * slugs.
 */
export function heroSilhouetteStyle(slug: string, kind: 'tile' | 'banner'): CSSProperties | null {
  const path = (theme: 'dark' | 'light') =>
    heroSilhouettePath(slug, `${kind}-${theme}` satisfies SilhouetteVariant);
  return path('dark') === ''
    ? null
    : styleVariables({ '--sil-dark': cssUrl(path('dark')), '--sil-light': cssUrl(path('light')) });
}

export function heroMaskStyle(slug: string): CSSProperties | null {
  const path = heroSilhouettePath(slug, 'hero');
  return path === '' ? null : styleVariables({ '--sil-mask': cssUrl(path) });
}

/** Portraits are jpg or png files, and only trying shows which one exists. */
export function heroPortraitCandidates(slug: string): string[] {
  return ['jpg', 'png'].map((type) =>
    resolveAssetUrl(`/assets/extracted/characters/${slug}/portrait.${type}`),
  );
}
