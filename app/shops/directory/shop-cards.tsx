/*
 * Shows shop cards and the empty state with markup from the shop page module instead of React
 * elements. A component builds a string and callbacks; the shared hook writes the string into a
 * div after rendering and binds the module's controls to the callbacks. React renders that div
 * without children, so it leaves the content alone.
 */
import { useEffect, useRef } from 'react';
import { redraw } from '#modules/kit/frame/redraw';
import type { ShopPageOptions } from '#modules/shop-page/options';
import type { ShopRecord } from '#shared/api/shops';
import { classNames } from '#shared/lib/class-names';
import { trustedMarkup } from '#shared/lib/markup';
import { shopRoute } from '#shared/links/place-routes';
import { absoluteAssetUrl } from '../../core/api/asset-url';
import { shopPageRuntime } from '../../core/page-modules/shop-page-runtime';

/** Renders markup of the shop page module into the returned element and binds its controls to the current `options`. */
function useShopMarkup(markup: string, options: ShopPageOptions) {
  const element = useRef<HTMLDivElement>(null);
  // Without a dependency list this runs after every render, because the callbacks in `options` may
  // be new each time. The markup has to be drawn before binding, since the controls are part of
  // it.
  useEffect(() => {
    if (!element.current) return;
    redraw(element.current, trustedMarkup(markup));
    shopPageRuntime().bind(element.current, options);
  });
  return element;
}

/** The shop card is shared with pages of the service, where relative picture paths work. Here they need an origin. */
function withAbsoluteShopImages(shop: ShopRecord): ShopRecord {
  return {
    ...shop,
    logoUrl: absoluteAssetUrl(shop.logoUrl),
    bannerUrl: absoluteAssetUrl(shop.bannerUrl),
  };
}

interface ShopCardListProps {
  shops: readonly ShopRecord[];
  variant: 'row' | 'wide';
  signedIn: boolean;
  onOpen: (shopId: string) => void;
  onToggleFavorite: (shopId: string) => void;
  onSignIn: () => void;
}

export function ShopCardList({
  shops,
  variant,
  signedIn,
  onOpen,
  onToggleFavorite,
  onSignIn,
}: ShopCardListProps) {
  const { card } = shopPageRuntime();
  // The address starts with "#", so a card is a link within the client. An empty list gives an
  // empty string and clears the element.
  const cards = shops.map((shop) =>
    card(withAbsoluteShopImages(shop), { variant, signedIn, href: `#${shopRoute(shop.id)}` }),
  );
  const element = useShopMarkup(cards.join(''), {
    signedIn,
    onOpenShop(shopId, click) {
      // The click would otherwise also follow the card's link, in addition to what `onOpen` does.
      click.preventDefault();
      onOpen(shopId);
    },
    // The module may report no id; then nothing is toggled.
    onFollow: (shopId) => shopId && onToggleFavorite(shopId),
    requireSignIn: onSignIn,
  });
  return <div ref={element} className={classNames('qlmr-shops__cards', variant === 'row' && 'is-list')} />;
}

interface ShopsEmptyStateProps {
  isFiltered: boolean;
  onClearFilters: () => void;
  onSubmitShop: () => void;
}

/**
 * Uses the same hook as the cards, but passes only the two callbacks that the empty state needs.
 */
export function ShopsEmptyState({ isFiltered, onClearFilters, onSubmitShop }: ShopsEmptyStateProps) {
  const element = useShopMarkup(shopPageRuntime().emptyState({ filtered: isFiltered }), {
    onClearFilters,
    onSubmitShop,
  });
  return <div ref={element} />;
}
