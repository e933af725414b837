import type { ShopRecord } from '#shared/api/shops';
import { GLOSSARY } from '#shared/organizer/glossary';
import { addressLine } from '#shared/shops/shop-texts';
import { copyToClipboard } from '#shared/ui/dom/copy-to-clipboard';
import { copyEmailAddress, copyShareLink, toastCopyResult } from '../../core/clipboard/copy-with-toast';
import { safeHttpUrl } from '../../core/dom/safe-url';
import { Icon } from '../../core/kit/icons/icon';
import { useAuthStore } from '../../core/session/auth-store';

/** A site that finds the way to an address, in the player's own browser. */
const MAPS = 'https://www.google.com/maps/search/?api=1&query=';

type Address = Pick<ShopRecord, 'address' | 'city' | 'state' | 'zipCode'>;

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
  const website = safeHttpUrl(address);
  return (
    website && (
      <a className="qlmr-btn" href={website} target="_blank" rel="noopener noreferrer">
        {GLOSSARY.website}
      </a>
    )
  );
}

/** Copies the number: a computer rarely has a telephone. */
export function CallButton({ phone }: { phone: string }) {
  const copyNumber = async () =>
    toastCopyResult(await copyToClipboard(phone), 'Number copied', 'Could not copy the number');
  return (
    phone && (
      <button type="button" className="qlmr-btn" title={phone} onClick={() => void copyNumber()}>
        {GLOSSARY.call}
      </button>
    )
  );
}

interface ShopActionsRowProps {
  shop: ShopRecord;
  onToggleFavorite: () => void;
}

export function ShopActionsRow({ shop, onToggleFavorite }: ShopActionsRowProps) {
  const isSignedIn = useAuthStore((store) => store.isAuthenticated);
  const { id, address, phone, email, viewerFavorited } = shop;
  return (
    <div className="qlmr-shop__actions" data-shop-block="actions">
      {address && <DirectionsLink shop={shop} />}
      <WebsiteLink address={shop.website} />
      <CallButton phone={phone} />
      {email && (
        <button
          type="button"
          className="qlmr-btn"
          data-shop-email
          title={email}
          onClick={() => void copyEmailAddress(email)}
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
