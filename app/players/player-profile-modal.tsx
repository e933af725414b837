/*
 * Loads a player's profile from the service and shows it in an overlay. The overlay is there from
 * the start, so it can be closed while the request is still running. Its content is a loading
 * line, an error with a button to close, or the card, which receives the same `onClose`.
 */
import { displayPlayerName } from '#shared/account/deleted-players';
import { PlayerProfileSummary, type ProfileHero } from '#shared/api/player-profiles';
import { callService } from '../core/api/call-service';
import { playerPath } from '../core/api/player-requests';
import { useAnswer } from '../core/async/use-answer';
import { LoadingLine } from '../core/kit/notices/loading-line';
import { ModalOverlay } from '../core/kit/overlays/modal-overlay';
import { PlayerProfileCard } from './player-profile-card';
import './player-profile-modal.css';

interface PlayerProfileModalProps {
  playerId: string;
  onClose: () => void;
  /** Shown if the profile from the service contains no heroes. */
  topCharacters?: readonly ProfileHero[];
}

/** A card with a player's profile, for screens that the viewer must not leave. */
export function PlayerProfileModal({ playerId, onClose, topCharacters }: PlayerProfileModalProps) {
  // The id tells `useAnswer` whose answer is wanted. If it changes while a request is running, a
  // late answer for the previous player must not appear under the new one. `signal` is handed to
  // the call so that the request can be aborted.
  const { answer: profile, hasFailed } = useAnswer(playerId, (signal) =>
    callService(`${playerPath(playerId)}/profile`, PlayerProfileSummary, { signal }),
  );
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
      {profile && <PlayerProfileCard {...{ playerId, profile, topCharacters, onClose }} />}
    </ModalOverlay>
  );
}
