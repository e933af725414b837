/*
 * Shows one match to the host and lets them step in. What is fixed by the bracket comes in as
 * props, while the live state and the chat are read from the store under the match's id and may
 * both be missing. seatsOf joins the bracket's players with the live hit points into two seats,
 * which are drawn alike. Reactions and overrides go out as store actions, and the panel shows
 * their outcome when new props or store values arrive.
 */
import type { LiveMatch, LiveMatchState, LiveParticipant } from '#shared/api/live-tournament-events';
import { TOURNAMENT_REACTIONS } from '#shared/tournament/live-tournaments';
import { onFirstClick } from '../../../core/kit/buttons/first-click';
import { Panel } from '../../../core/kit/layout/panel';
import { useLiveTournamentStore } from '../live-tournament-store';
import { LiveHealth } from '../pieces/live-health';
import { characterName, ParticipantLink, participantName } from '../pieces/participants';
import './match-panel.css';

interface MatchPanelProps {
  /**
   * Its matchIndex counts from 0, so index 0 in round 2 is titled "Match 1 — Round 2".
   */
  match: LiveMatch;
  participants: readonly LiveParticipant[];
  /**
   * Goes out as the sender of a reaction and as the host of an override.
   */
  hostId: string;
}

/**
 * Counted from the end: of 14 chat lines the first 4 are left out and the latest 10 shown, oldest
 * first.
 */
const LINES_SHOWN = 10;

/** The host's view of a match, with its state, its chat and buttons to intervene. */
export function MatchPanel({ match, participants, hostId }: MatchPanelProps) {
  // The status decides what the host is offered. PENDING shows the hint to wait or kick, and
  // ACTIVE without a winnerId shows the override buttons, one for each seat that has a player.
  const { id: matchId, matchIndex, round, status, winnerId, player1Id, player2Id } = match;
  // Undefined until there is a live state for this match. The hit points and the turn are then
  // left out, while the players and buttons stay.
  const state = useLiveTournamentStore(({ matchLiveStates }) => matchLiveStates[matchId]);
  // The empty list is put in outside the selector, because a selector that made a new array would
  // return a different value on every run.
  const lines = useLiveTournamentStore(({ matchChats }) => matchChats[matchId]) ?? [];
  const { triggerVfx, overrideResult } = useLiveTournamentStore.getState();
  const seats = seatsOf(match, state);
  return (
    <Panel
      title={`Match ${matchIndex + 1} — Round ${round}`}
      accent="colosseum"
      actions={<span className="qlmr-badge qlmr-badge--red">LIVE</span>}
      contentClassName="qlmr-host-match"
    >
      <div className="qlmr-host-match__players">
        {seats.map(({ seat, playerId, character, hp = 0, maxHp = 0 }) => (
          <div key={seat}>
            <p>
              <ParticipantLink {...{ participants, playerId }} />{' '}
              {character && <span>({characterName(character)})</span>}
            </p>
            {state && (
              <>
                <p>
                  HP: {hp}/{maxHp}
                </p>
                <LiveHealth name={participantName(participants, playerId)} {...{ hp, maxHp }} />
              </>
            )}
            <p className="qlmr-host-match__feed">WebRTC Camera Feed</p>
          </div>
        ))}
      </div>
      {state && (
        <p>
          Turn {state.turnNumber}
          {state.currentPhase && ` · ${state.currentPhase}`}
        </p>
      )}
      <div className="qlmr-host-match__buttons">
        {TOURNAMENT_REACTIONS.map((word) => (
          <button
            key={word}
            type="button"
            className="qlmr-btn qlmr-btn--sm"
            data-accent="gold"
            onClick={() => triggerVfx({ playerId: hostId, word })}
          >
            {word}
          </button>
        ))}
      </div>
      {status === 'PENDING' && (
        <p>Waiting for both players to get ready. Kick whoever doesn't come, and the other one goes on.</p>
      )}
      {status === 'ACTIVE' && !winnerId && (
        <div className="qlmr-host-match__buttons">
          <span>Override winner:</span>
          {[player1Id, player2Id].map(
            (id) =>
              id && (
                <button
                  key={id}
                  type="button"
                  className="qlmr-btn qlmr-btn--sm"
                  data-accent="orange"
                  onClick={onFirstClick(() => overrideResult({ matchId, winnerId: id, hostId }))}
                >
                  {participantName(participants, id)} wins
                </button>
              ),
          )}
        </div>
      )}
      {lines.length > 0 && (
        <section className="qlmr-host-match__chat" aria-label="Match Chat">
          <h3>Match Chat</h3>
          {lines.slice(-LINES_SHOWN).map(({ id, senderName, text }, index) => (
            <p key={id || index}>
              <strong>{senderName}:</strong> {text}
            </p>
          ))}
        </section>
      )}
    </Panel>
  );
}

/**
 * Turns the numbered player fields into a list, with seat 1 first. The seat number identifies an
 * entry when drawn, since a seat may have no player yet. Without a live state hp and maxHp are
 * undefined, which the panel turns into 0 but doesn't show.
 */
function seatsOf(match: LiveMatch, state: LiveMatchState | undefined) {
  const { player1Id, player2Id, player1CharacterId, player2CharacterId } = match;
  return [
    {
      seat: 1,
      playerId: player1Id,
      character: player1CharacterId,
      hp: state?.player1Hp,
      maxHp: state?.player1MaxHp,
    },
    {
      seat: 2,
      playerId: player2Id,
      character: player2CharacterId,
      hp: state?.player2Hp,
      maxHp: state?.player2MaxHp,
    },
  ];
}
