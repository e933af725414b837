/*
 * Shows a player's profile in an overlay and fetches it whenever the player id changes. The hook
 * passes through loading to either a profile or a failure, and the modal renders one of these
 * three states. Leaving the card closes the modal as well.
 */
import { useEffect, useState } from 'react';
import { displayPlayerName } from '#shared/account/deleted-players';
import { type HeroRecord, PlayerProfileSummary } from '#shared/api/player-profiles';
import { callService } from '../../core/api/call-service';
import { playerPath } from '../../core/api/player-requests';
import { LoadingLine } from '../../core/kit/notices/loading-line';
import { ModalOverlay } from '../../core/kit/overlays/modal-overlay';
import { PlayerProfileCard } from './player-profile-card';
import './player-profile-modal.css';

interface PlayerProfileModalProps {
  playerId: string;
  onClose: () => void;
  /** For players of whose heroes the service tells nothing. */
  topCharacters?: readonly HeroRecord[];
}

/** A card about a player, above whatever screen the viewer has to stay on. */
export function PlayerProfileModal({ playerId, onClose, topCharacters }: PlayerProfileModalProps) {
  const { profile, hasFailed } = usePlayerProfile(playerId);
  return (
    <ModalOverlay
      ariaLabel={profile ? `${displayPlayerName(profile.displayName)}'s profile` : 'Player profile'}
      className="qlmr-overlay__panel qlmr-player-modal"
      onClose={onClose}
    >
      {hasFailed && (
        <div className="qlmr-player-modal__failed" role="alert">
          <p>Failed to load player profile.</p>
          <button type="button" className="qlmr-btn" onClick={onClose}>
            Close
          </button>
        </div>
      )}
      {!profile && !hasFailed && <LoadingLine />}
      {profile && <PlayerProfileCard {...{ playerId, profile, topCharacters }} onLeave={onClose} />}
    </ModalOverlay>
  );
}

interface LoadedProfile {
  profile: PlayerProfileSummary | null;
  hasFailed: boolean;
}

/**
 * A shared constant, so setting it again on the first run of the effect changes nothing and React
 * needs no further render.
 */
const NOT_LOADED: LoadedProfile = { profile: null, hasFailed: false };

function usePlayerProfile(playerId: string): LoadedProfile {
  const [loaded, setLoaded] = useState(NOT_LOADED);
  useEffect(() => {
    const leaving = new AbortController();
    const { signal } = leaving;
    const finish = (outcome: Partial<LoadedProfile>) => {
      // An aborted request can still settle, usually by rejecting. Without this check, changing
      // the player would show the old request's failure or profile for the new one. Starting from
      // NOT_LOADED keeps a profile and a failure from being set together.
      if (!signal.aborted) setLoaded({ ...NOT_LOADED, ...outcome });
    };
    // Removes the previous player's card at once instead of leaving it up until the new answer
    // arrives.
    setLoaded(NOT_LOADED);
    callService(`${playerPath(playerId)}/profile`, PlayerProfileSummary, { signal }).then(
      (profile) => finish({ profile }),
      () => finish({ hasFailed: true }),
    );
    // Runs when the player changes and when the modal is closed.
    return () => leaving.abort();
  }, [playerId]);
  return loaded;
}
