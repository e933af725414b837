/*
 * Renders a shop's buttons in one component: directions, website, phone, email, follow and share
 * link. Each contact button depends on its own field, while following depends on the session.
 * Copying the phone number goes through the clipboard helper first and then reports the outcome in
 * a toast.
 */
import type { ShopRecord } from '#shared/api/shops';
import { GLOSSARY } from '#shared/organizer/glossary';
import { copyToClipboard } from '#shared/ui/dom/copy-to-clipboard';
import { copyEmailAddress, copyShareLink, toastCopyResult } from '../../core/clipboard/copy-with-toast';
import { safeHttpUrl } from '../../core/dom/safe-url';
import { Icon } from '../../core/kit/icons/icon';
import { useAuthStore } from '../../core/session/auth-store';

/** A site that finds the way to an address, in the player's own browser. */
const MAPS = 'https://www.google.com/maps/search/?api=1&query=';

/**
 * Joins the parts with fixed separators and checks none of them: A, B, C and D give `A, B, C D`,
 * and an empty city gives `A, , C D`. `ShopActions` calls it only when there is a street address.
 */
export function addressLine({ address, city, state, zipCode }: ShopRecord): string {
  return `${address}, ${city}, ${state} ${zipCode}`;
}

interface ShopActionsProps {
  shop: ShopRecord;
  onToggleFollow: () => void;
}

export function ShopActions({ shop, onToggleFollow }: ShopActionsProps) {
  const isSignedIn = useAuthStore((store) => store.isAuthenticated);
  const { id, address, phone, email, viewerFavorited } = shop;
  // Worked out once, as it both decides whether the link is shown and serves as its target.
  const website = safeHttpUrl(shop.website);
  // The phone button copies the number and doesn't dial. The toast needs the result of the copy,
  // so that is awaited before one of the two messages is chosen.
  const copyNumber = async () =>
    toastCopyResult(await copyToClipboard(phone), 'Number copied', 'Could not copy the number');
  return (
    <div className="qlmr-shop__actions">
      {address && (
        <a
          className="qlmr-btn"
          href={MAPS + encodeURIComponent(addressLine(shop))}
          target="_blank"
          rel="noopener noreferrer"
        >
          {GLOSSARY.directions}
        </a>
      )}
      {website && (
        <a className="qlmr-btn" href={website} target="_blank" rel="noopener noreferrer">
          {GLOSSARY.website}
        </a>
      )}
      {phone && (
        <button type="button" className="qlmr-btn" title={phone} onClick={() => void copyNumber()}>
          {GLOSSARY.call}
        </button>
      )}
      {email && (
        <button type="button" className="qlmr-btn" title={email} onClick={() => void copyEmailAddress(email)}>
          Copy email: {email}
        </button>
      )}
      {isSignedIn && (
        <button type="button" className="qlmr-btn" aria-pressed={viewerFavorited} onClick={onToggleFollow}>
          <Icon name="heart" /> {GLOSSARY.follow}
        </button>
      )}
      <button type="button" className="qlmr-btn" onClick={() => void copyShareLink('shop', id)}>
        {GLOSSARY.copyLink}
      </button>
    </div>
  );
}
