import { useState } from 'react';
import { resolveAssetUrl } from '../../assets/resolve-asset-url';
import { useHeroAssets } from './hero-assets';

/** The hero's portrait from the service. A placeholder keeps its space until it is loaded. */
export function HeroArt({ slug, name }: { slug: string; name: string }) {
  const { answer: assets, hasFailed } = useHeroAssets(slug);
  const [isBroken, setBroken] = useState(false);
  const src = assets && resolveAssetUrl(assets.portrait);
  if (hasFailed || isBroken || src === '') return null;
  if (!src) return <span className="qlmr-hero-art" />;
  return <img className="qlmr-hero-art" src={src} alt={name} onError={() => setBroken(true)} />;
}
