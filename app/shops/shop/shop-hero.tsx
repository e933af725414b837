/*
 * Renders the head of a shop's page: banner, logo, name, place, opening state and categories. Both
 * pictures go through one helper that gives nothing when there is no usable address or the image
 * has failed. What lies behind then shows: a gradient made from the shop's id for the banner, and
 * the initials for the logo.
 */
import { useState } from 'react';
import type { ShopRecord } from '#shared/api/shops';
import { ownValue } from '#shared/lib/records';
import { fallbackGradient } from '#shared/shops/fallback-gradient';
import { SHOP_CATEGORY_LABELS } from '#shared/shops/shop-labels';
import { initialsOf } from '#shared/shops/shop-texts';
import { absoluteAssetUrl } from '../../core/api/asset-url';
import { SampleBadge } from '../../core/kit/notices/sample-badge';
import { OpenNowBadge, ShopStatusNotice } from './shop-badges';

/** The banner of a shop's page. Without a picture it uses the shop's colours. */
export function ShopHero({ shop }: { shop: ShopRecord }) {
  const { id, name, city, state, categories, shopStatus, isSample } = shop;
  // A list of addresses and not one flag, so a broken banner doesn't take the logo with it.
  const [broken, setBroken] = useState<readonly string[]>([]);
  // Answers a falsy value when there is nothing to show; the logo relies on this for its `||`
  // fallback to the initials.
  const picture = (path: string | null, classes: string) => {
    const address = absoluteAssetUrl(path);
    return (
      address &&
      !broken.includes(address) && (
        <img className={classes} src={address} alt="" onError={() => setBroken([...broken, address])} />
      )
    );
  };
  // A category without a label is shown by its raw value. Empty city or state is filtered out
  // first, so no stray comma remains.
  return (
    <header className="qlmr-shop__hero" data-shop-block="hero" style={{ background: fallbackGradient(id) }}>
      {picture(shop.bannerUrl, 'qlmr-shop__banner')}
      <div className="qlmr-shop__head">
        <span className="qlmr-shop__logo">{picture(shop.logoUrl, '') || initialsOf(name)}</span>
        <div>
          <h1>
            {name} <SampleBadge isSample={isSample} />
          </h1>
          <p className="qlmr-shop__badges">
            {[city, state].filter(Boolean).join(', ')} <OpenNowBadge {...shop} />
            {shopStatus === 'EMAIL_VERIFIED' && <ShopStatusNotice status={shopStatus} />}
            {categories.map((category) => (
              <span key={category} className="qlmr-badge">
                {ownValue<string>(SHOP_CATEGORY_LABELS, category) ?? category}
              </span>
            ))}
          </p>
        </div>
      </div>
    </header>
  );
}
