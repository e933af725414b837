/*
 * Shows one card above the lookup with buttons to pin, share and close. Escape, the Close button
 * and a click on the backdrop all just call onClose, and the parent then removes the dialog.
 * Pinning leaves it open, and the button's label follows isPinned.
 */
import { type MouseEvent, type ReactNode, useRef } from 'react';
import type { TcgCard } from '#shared/api/cards';
import { useEscape } from '../../../core/dom/use-escape';
import { onFirstClick } from '../../../core/kit/buttons/first-click';
import { useModalFocus } from '../../../core/kit/overlays/use-modal';

interface LookupDetailProps {
  card: TcgCard;
  /** The large card. */
  children: ReactNode;
  isPinned: boolean;
  onPin: () => void;
  /**
   * If left out, there is no share button.
   */
  onShare?: () => void;
  onClose: () => void;
}

/** A dialog that covers only the lookup, so that the match beside it stays usable. */
export function LookupDetail({ card, children, isPinned, onPin, onShare, onClose }: LookupDetailProps) {
  // Points at the dialog box, not the overlay. Its tabIndex of -1 lets code focus it without
  // making it a tab stop.
  const dialog = useRef<HTMLDivElement>(null);
  useModalFocus(dialog, true);
  useEscape(true, onClose);
  const closeFromBackdrop = ({ target, currentTarget }: MouseEvent) => {
    // Clicks inside the dialog bubble up to the overlay too, but their target is the inner
    // element. Without this comparison, pressing Pin would also close the dialog.
    if (target === currentTarget) onClose();
  };
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: a shortcut for the mouse; Escape and a button do the same.
    // biome-ignore lint/a11y/useKeyWithClickEvents: see above.
    <div className="qlmr-lookup__overlay" data-theme="dark" onClick={closeFromBackdrop}>
      <div ref={dialog} className="qlmr-lookup__detail" role="dialog" aria-label={card.name} tabIndex={-1}>
        <div className="qlmr-lookup__shown">
          <div>
            <h4>{card.name}</h4>
            <p>{card.set}</p>
          </div>
          {children}
        </div>
        <div className="qlmr-lookup__actions">
          <button type="button" className="qlmr-btn qlmr-btn--sm" onClick={onPin}>
            {isPinned ? 'Unpin' : 'Pin'}
          </button>
          {onShare && (
            <button type="button" className="qlmr-btn qlmr-btn--sm" onClick={onFirstClick(onShare)}>
              Share to chat
            </button>
          )}
          <button type="button" className="qlmr-btn qlmr-btn--sm" onClick={onClose}>
            Close
          </button>
        </div>
      </div>
    </div>
  );
}
