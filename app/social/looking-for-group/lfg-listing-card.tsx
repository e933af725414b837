/*
 * Shows one listing of the board: its author and age, the mode, the message, the rating and the
 * heroes. A viewer who has a lobby, and isn't the author, can invite the author there. The
 * invitation goes through the store, a toast tells how it went, and the parent hears of it only
 * when it was sent.
 */
import { displayPlayerName } from '#shared/account/deleted-players';
import type { LfgListing } from '#shared/api/looking-for-group';
import { RATING_LABEL } from '#shared/games/rating';
import { agoText } from '#shared/lib/dates';
import { listedHero } from '../../content/heroes/hero-list';
import { onFirstClick } from '../../core/kit/buttons/first-click';
import { useToastStore } from '../../core/toasts/toast-store';
import { useLfgStore } from '../../players/lfg-store';
import { PlayerRow } from '../friends/player-row';
import { listingModeLabel } from './listing-modes';

interface LfgListingCardProps {
  listing: LfgListing;
  /**
   * Compared with the listing's `createdAt` to get its age, so both must be in milliseconds of the
   * same clock.
   */
  now: number;
  isOwn: boolean;
  /** The code of the viewer's lobby, or of one that they have left but can return to. Null if there is none. */
  lobbyCode: string | null;
  /**
   * Isn't called when the invitation couldn't be sent, so the parent can leave the page in it.
   */
  onInvited: () => void;
}

/**
 * An empty message is replaced by a general one, and a hero missing from the list is shown by its
 * slug.
 */
export function LfgListingCard({ listing, now, isOwn, lobbyCode, onInvited }: LfgListingCardProps) {
  const { playerId, displayName, avatarUrl, mode, message, characters, skillRating, createdAt } = listing;
  return (
    <article className="qlmr-lfg-listing">
      <PlayerRow player={{ id: playerId, displayName, avatarUrl }} line={agoText(now - createdAt)}>
        <span className="qlmr-badge qlmr-badge--gold">{listingModeLabel(mode)}</span>
      </PlayerRow>
      <p>{message || 'Looking for a game'}</p>
      <div className="qlmr-lfg-listing__facts">
        <span className="qlmr-badge qlmr-badge--cyan">
          {RATING_LABEL} {skillRating}
        </span>
        {characters.map((slug) => (
          <span key={slug} className="qlmr-badge">
            {listedHero(slug)?.name ?? slug}
          </span>
        ))}
      </div>
      {lobbyCode && !isOwn && (
        <button
          type="button"
          className="qlmr-btn qlmr-btn--sm"
          onClick={onFirstClick(() => invite(listing, lobbyCode) && onInvited())}
        >
          Invite to my lobby
        </button>
      )}
    </article>
  );
}

/**
 * Answers whether the invitation was sent. Either way a toast tells the player, so callers needn't
 * report a failure.
 */
function invite({ id, displayName }: LfgListing, lobbyCode: string): boolean {
  const isSent = useLfgStore.getState().invitePlayer(id, lobbyCode);
  useToastStore
    .getState()
    .push(
      isSent
        ? { title: `Invite sent to ${displayPlayerName(displayName)}`, tone: 'success' }
        : { title: 'You are offline. Try again in a moment.', tone: 'error' },
    );
  return isSent;
}
