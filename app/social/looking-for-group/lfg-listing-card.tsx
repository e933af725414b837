import { useNavigate } from 'react-router';
import { displayPlayerName } from '#shared/account/deleted-players';
import type { LfgListing } from '#shared/api/looking-for-group';
import { RATING_LABEL } from '#shared/games/rating';
import { agoText } from '#shared/lib/dates';
import { listedHero } from '../../content/heroes/hero-list';
import { onFirstClick } from '../../core/kit/buttons/first-click';
import { inviteGuest, wayToNewLobby } from '../../players/lobby-guest';
import { PlayerRow } from '../friends/player-row';
import { listingModeLabel } from './listing-modes';

interface LfgListingCardProps {
  listing: LfgListing;
  now: number;
  isOwn: boolean;
  /** Of the lobby that the viewer is in, if any. */
  lobbyCode: string | null;
}

export function LfgListingCard({ listing, now, isOwn, lobbyCode }: LfgListingCardProps) {
  const { id, playerId, displayName, avatarUrl, mode, message, characters, skillRating, createdAt } = listing;
  const navigate = useNavigate();
  const guest = { kind: 'listing', id, name: displayPlayerName(displayName) } as const;
  const invite = () => (lobbyCode ? inviteGuest(guest, lobbyCode) : void navigate(...wayToNewLobby(guest)));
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
      {!isOwn && (
        <button type="button" className="qlmr-btn qlmr-btn--sm" onClick={onFirstClick(invite)}>
          Invite to my lobby
        </button>
      )}
    </article>
  );
}
