/*
 * Shows the banner picture of a House and switches to a gradient when there is no address or the
 * picture fails to load.
 */
import { useState } from 'react';
import type { HouseRow } from '#shared/api/houses';
import { fallbackGradient } from '#shared/shops/fallback-gradient';
import { resolveMediaUrl } from '../../core/api/media-url';

interface HouseBannerProps {
  house: Pick<HouseRow, 'id' | 'bannerUrl'>;
  className: string;
}

/** The banner picture of a House, or a gradient that depends on its id. */
export function HouseBanner({ house, className }: HouseBannerProps) {
  const address = resolveMediaUrl(house.bannerUrl);
  // Holds the address that failed rather than a flag, so a new banner address is tried even after
  // an older one broke.
  const [broken, setBroken] = useState<string | null>(null);
  if (!address || address === broken) {
    return <span className={className} style={{ background: fallbackGradient(house.id) }} />;
  }
  return <img className={className} src={address} alt="" loading="lazy" onError={() => setBroken(address)} />;
}
