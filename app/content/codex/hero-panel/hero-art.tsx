import { useState } from 'react';
import { resolveAssetUrl } from '../../assets/resolve-asset-url';
import { useHeroAssets } from './hero-assets';

/** The hero's portrait as the service names it. Nothing stands in its place without one. */
export function HeroArt({ slug, name }: { slug: string; name: string }) {
  const portrait = useHeroAssets(slug)?.portrait ?? '';
  const [failed, setFailed] = useState('');
  const src = resolveAssetUrl(portrait);
  if (src === '' || src === failed) return null;
  return <img className="qlmr-hero-art" src={src} alt={name} onError={() => setFailed(src)} />;
}
