/*
 * Shows each participant with their record, and the host's controls for those not yet eliminated.
 * The controls are built per player from the muted and cut lists of the tournament, so a button
 * changes once the tournament passed in does, not by the click itself. Mute and feed act at once,
 * while Kick just puts the player into local state, which opens a dialog that does the removal.
 */
import { useState } from 'react';
import type { LiveParticipant, LiveTournament } from '#shared/api/live-tournament-events';
import { classNames } from '#shared/lib/class-names';
import { onFirstClick } from '../../../core/kit/buttons/first-click';
import { ConfirmDialog } from '../../../core/kit/overlays/confirm-dialog';
import { useLiveTournamentStore } from '../live-tournament-store';
import { ParticipantLink, recordText } from '../pieces/participants';
import './host-players.css';

/** All players with the buttons to mute, hide or remove them. */
export function HostPlayers({ tournament, hostId }: { tournament: LiveTournament; hostId: string }) {
  const { participants, mutedPlayers, cutPlayers } = tournament;
  // Actions are read without subscribing, since the component draws nothing from the store itself.
  const { mutePlayer, unmutePlayer, cutFeed, kickPlayer } = useLiveTournamentStore.getState();
  // The player whose removal awaits confirmation, or null while no dialog is open. The participant
  // is kept as of the click, so the dialog's title doesn't change under the host.
  const [leaving, setLeaving] = useState<LiveParticipant | null>(null);

  const controls = ({ playerId: targetId, displayName }: LiveParticipant) => {
    const isMuted = mutedPlayers.includes(targetId);
    const isCut = cutPlayers.includes(targetId);
    // The label serves as the button's key, so the three must differ for each player. The
    // accessible name adds the player, as in "Mute Ann", because the same labels recur in every
    // row.
    return [
      {
        label: isMuted ? 'Unmute' : 'Mute',
        // One button does both: with the target in mutedPlayers it reads Unmute and calls
        // unmutePlayer, otherwise Mute and mutePlayer.
        act: () => (isMuted ? unmutePlayer : mutePlayer)({ hostId, targetId }),
      },
      {
        label: isCut ? 'Feed Cut' : 'Cut Feed',
        // Can't be undone here: the feed comes back with the player's next match.
        disabled: isCut,
        act: () => cutFeed({ hostId, targetId }),
      },
      {
        label: 'Kick',
        // If no participant has this id, null leaves the dialog closed.
        act: () => setLeaving(participants.find(({ playerId }) => playerId === targetId) ?? null),
      },
    ].map((control) => ({ ...control, name: `${control.label} ${displayName}` }));
  };

  return (
    <section className="qlmr-host-players" aria-labelledby="host-players">
      <h2 id="host-players">Players</h2>
      <ul>
        {participants.map((participant) => (
          <li key={participant.playerId} className={classNames(participant.isEliminated && 'is-out')}>
            <ParticipantLink participants={participants} playerId={participant.playerId} />
            <p>
              {recordText(participant)} · Seed #{participant.seed}
            </p>
            {!participant.isEliminated && (
              <div>
                {controls(participant).map(({ label, name, disabled, act }) => (
                  <button
                    key={label}
                    type="button"
                    className="qlmr-btn qlmr-btn--sm"
                    title={label}
                    aria-label={name}
                    disabled={disabled}
                    onClick={onFirstClick(act)}
                  >
                    {label}
                  </button>
                ))}
              </div>
            )}
          </li>
        ))}
      </ul>
      {leaving && (
        <ConfirmDialog
          title={`Remove ${leaving.displayName} from tournament?`}
          confirmLabel="Remove"
          onCancel={() => setLeaving(null)}
          onConfirm={() => {
            // The kick uses the id before the state is cleared, and clearing it closes the dialog.
            kickPlayer({ hostId, targetId: leaving.playerId });
            setLeaving(null);
          }}
        />
      )}
    </section>
  );
}
