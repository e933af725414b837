/*
 * Shows one running match to spectators: the two players, their characters, their health and the
 * current turn. The match itself supplies the ids and characters, while the optional live state
 * supplies names, health and turn. Until that state exists, the card falls back to the list of
 * participants and to placeholder values, so its layout stays the same.
 */
import type { LiveMatch, LiveMatchState, LiveParticipant } from '#shared/api/live-tournament-events';
import { PlayerLink } from '../../../players/player-link';
import { LiveHealth } from './live-health';
import { characterName, participantName } from './participants';
import './live-match-card.css';

/** The starting health of most heroes, shown until the real value is known. */
const USUAL_HEALTH = 50;

interface LiveMatchCardProps {
  match: LiveMatch;
  participants: readonly LiveParticipant[];
  /** Missing until a player has sat down at the table. */
  state?: LiveMatchState;
}

/** The state of a running match, for spectators. */
export function LiveMatchCard({ match, participants, state }: LiveMatchCardProps) {
  const { matchIndex, player1Id, player2Id, player1CharacterId, player2CharacterId } = match;
  // With the default of 0 the turn is hidden, and the phase with it, since it is shown only next
  // to a turn number.
  const { turnNumber = 0, currentPhase = '' } = state ?? {};
  // Draws one side. An empty name in the live state also falls back to the participants, because
  // of the `||`. Without an id the name is plain text, as there is no player to link to.
  const player = (
    id: string | null,
    told: string | undefined,
    character: string | undefined,
    health: Health,
  ) => {
    const name = told || participantName(participants, id, 'TBD');
    // Without a state the bar stands at 0 of 50 and the text is "---". With a state that lacks
    // only the maximum, 12 health reads "12/50".
    const { hp = 0, maxHp = USUAL_HEALTH } = health;
    return (
      <div className="qlmr-live-match__player">
        {id ? <PlayerLink playerId={id} displayName={name} liveSession /> : name}
        {character && <span>{characterName(character)}</span>}
        <output>{state ? `${hp}/${maxHp}` : '---'}</output>
        <LiveHealth name={name} {...{ hp, maxHp }} />
      </div>
    );
  };
  // `matchIndex` counts from 0, so index 0 is headed "Match 1".
  return (
    <article className="qlmr-live-match">
      <header>
        <h3>Match {matchIndex + 1}</h3>
        <span className="qlmr-badge qlmr-badge--red qlmr-live-match__live">LIVE</span>
        {turnNumber > 0 && (
          <span>
            Turn {turnNumber}
            {currentPhase && ` · ${currentPhase}`}
          </span>
        )}
      </header>
      {player(player1Id, state?.player1Name, player1CharacterId, {
        hp: state?.player1Hp,
        maxHp: state?.player1MaxHp,
      })}
      {player(player2Id, state?.player2Name, player2CharacterId, {
        hp: state?.player2Hp,
        maxHp: state?.player2MaxHp,
      })}
    </article>
  );
}

/**
 * Both keys are required but may be undefined, so a caller can pass on `state?.player1Hp` as it is
 * but can't forget one.
 */
interface Health {
  hp: number | undefined;
  maxHp: number | undefined;
}
