import type { GameType } from '#shared/games/game-types';
import { CardCredit } from '../../content/cards/faces/card-credit';
import { SERVER_ORIGIN } from '../../core/api/origin';
import { ModalOverlay } from '../../core/kit/overlays/modal-overlay';

export interface SharedCard {
  src: string;
  name: string;
}

interface SharedCardDialogProps {
  card: SharedCard;
  gameType: GameType;
  onClose: () => void;
}

/** Shows a card that a player has shared in the chat. */
export function SharedCardDialog({ card: { src, name }, gameType, onClose }: SharedCardDialogProps) {
  return (
    <ModalOverlay
      ariaLabel={name}
      className="qlmr-overlay__panel qlmr-overlay__panel--narrow"
      onClose={onClose}
    >
      {/* Pictures on the service are given as a path without an origin. */}
      <img
        className="qlmr-tcg-table__shared"
        src={URL.parse(src, SERVER_ORIGIN)?.href}
        alt={name}
        referrerPolicy="no-referrer"
      />
      <CardCredit gameType={gameType} />
      <div className="qlmr-actions">
        <button type="button" className="qlmr-btn" onClick={onClose}>
          Close
        </button>
      </div>
    </ModalOverlay>
  );
}
