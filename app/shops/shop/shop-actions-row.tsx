/*
 * Renders the row of buttons under a shop's banner, leaving out those for which the shop has no
 * data. The directions, website and call links are components of their own that need only the
 * values they show. The row holds no state: the follow button reports a click to the parent and
 * shows whatever `viewerFavorited` comes back in `shop`.
 */
import { copyToClipboard } from '#modules/kit/dom/copy-to-clipboard';
import type { ShopRecord } from '#shared/api/shops';
import { GLOSSARY } from '#shared/organizer/glossary';
import { addressLine } from '#shared/shops/shop-texts';
import { copyShareLink } from '../../core/clipboard/copy-with-toast';
import { safeHttpUrl } from '../../core/dom/safe-url';
import { Icon } from '../../core/kit/icons/icon';
import { useAuthStore } from '../../core/session/auth-store';

/** Opened in the player's browser, with the shop's address appended. */
const MAPS = 'https://www.google.com/maps/search/?api=1&query=';

/**
 * The four fields that `addressLine` needs here, so a caller can ask for directions without a full
 * record.
 */
type Address = Pick<ShopRecord, 'address' | 'city' | 'state' | 'zipCode'>;

/**
 * Doesn't check for an empty address; `ShopActionsRow` does so before rendering it. Encoding keeps
 * characters such as `&` or `#` in an address from ending the query early.
 */
export function DirectionsLink({ shop }: { shop: Address }) {
  return (
    <a
      className="qlmr-btn"
      data-accent="cyan"
      href={MAPS + encodeURIComponent(addressLine(shop))}
      target="_blank"
      rel="noopener noreferrer"
    >
      {GLOSSARY.directions}
    </a>
  );
}

export function WebsiteLink({ address }: { address: string }) {
  // The link uses the answer of `safeHttpUrl`, not the raw text, and a falsy answer renders
  // nothing.
  const website = safeHttpUrl(address);
  return (
    website && (
      <a className="qlmr-btn" href={website} target="_blank" rel="noopener noreferrer">
        {GLOSSARY.website}
      </a>
    )
  );
}

/**
 * An empty phone renders nothing. The label is only a word, so the number itself is in the
 * tooltip.
 */
export function CallLink({ phone }: { phone: string }) {
  return (
    phone && (
      <a className="qlmr-btn" title={phone} href={`tel:${phone}`}>
        {GLOSSARY.call}
      </a>
    )
  );
}

interface ShopActionsRowProps {
  shop: ShopRecord;
  onToggleFavorite: () => void;
}

export function ShopActionsRow({ shop, onToggleFavorite }: ShopActionsRowProps) {
  // Selecting just this flag makes the follow button appear or go when the viewer signs in or out.
  const isSignedIn = useAuthStore((store) => store.isAuthenticated);
  const { id, address, phone, email, viewerFavorited } = shop;
  return (
    <div className="qlmr-shop__actions" data-shop-block="actions">
      {address && <DirectionsLink shop={shop} />}
      <WebsiteLink address={shop.website} />
      <CallLink phone={phone} />
      {email && (
        <button
          type="button"
          className="qlmr-btn"
          data-shop-email
          title={email}
          onClick={() => void copyToClipboard(email)}
        >
          <span className="qlmr-shop__email">Copy email: {email}</span>
        </button>
      )}
      {isSignedIn && (
        <button type="button" className="qlmr-btn" aria-pressed={viewerFavorited} onClick={onToggleFavorite}>
          <Icon name="heart" /> {GLOSSARY.follow}
        </button>
      )}
      <button type="button" className="qlmr-btn" onClick={() => void copyShareLink('shop', id)}>
        {GLOSSARY.copyLink}
      </button>
    </div>
  );
}
