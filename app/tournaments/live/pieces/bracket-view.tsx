/*
 * Draws the bracket as one ordered list per round, using the groups from `bracketRounds`.
 * `BracketView` combines two sources for each match: the list of active ids says whether it runs,
 * and the map of live states supplies its health values. `Entry` receives the result as a single
 * `live` value and draws both players with the same inner function.
 */
import type { LiveMatch, LiveMatchState, LiveParticipant } from '#shared/api/live-tournament-events';
import { classNames } from '#shared/lib/class-names';
import { bracketRounds } from './bracket-rounds';
import { LiveHealth } from './live-health';
import { ParticipantLink, participantName } from './participants';
import './bracket-view.css';

interface BracketViewProps {
  bracket: readonly LiveMatch[];
  participants: readonly LiveParticipant[];
  activeMatchIds: readonly string[];
  /**
   * Keyed by match id. An active match may have no entry yet, and entries of matches that aren't
   * active are ignored.
   */
  matchLiveStates: Readonly<Record<string, LiveMatchState>>;
}

/** The bracket, with the state of running matches. */
export function BracketView({ bracket, participants, activeMatchIds, matchLiveStates }: BracketViewProps) {
  const rounds = bracketRounds(bracket);
  if (rounds.length === 0) return null;
  return (
    // biome-ignore lint/a11y/noNoninteractiveTabindex: it scrolls, so keyboard users must be able to focus it.
    <section className="qlmr-tourney-bracket" aria-label="Bracket" tabIndex={0}>
      {rounds.map(({ round, name, matches }) => (
        <section key={round} className="qlmr-tourney-bracket__round" aria-label={name}>
          <h3>{name}</h3>
          <ol>
            {matches.map((match) => (
              <Entry
                key={match.id}
                {...{ match, participants }}
                live={activeMatchIds.includes(match.id) ? (matchLiveStates[match.id] ?? 'unknown') : null}
              />
            ))}
          </ol>
        </section>
      ))}
    </section>
  );
}

interface EntryProps {
  match: LiveMatch;
  participants: readonly LiveParticipant[];
  /** The state of the match: null if it isn't running, "unknown" if no state was received yet. */
  live: LiveMatchState | 'unknown' | null;
}

/**
 * The "LIVE" badge depends on `live`, the health on `state`. A match with "unknown" therefore
 * shows the badge but no health, and a match with null shows neither.
 */
function Entry({ match, participants, live }: EntryProps) {
  const { status, player1Id, player2Id, winnerId } = match;
  const state = live === 'unknown' ? null : live;
  // Draws one side of the match. `playerId` is tested before it is compared with `winnerId`,
  // because in an undecided match both can be null and "TBD" would then be marked as the winner.
  const player = (playerId: string | null, hp?: number, maxHp?: number) => {
    // The start of the id stands in for the name of a player who is no longer among the
    // participants, so that two of them can still be told apart. Without an id the name is "TBD"
    // and this isn't used.
    const stranger = playerId?.slice(0, 8);
    return (
      <div
        className={classNames(
          'qlmr-tourney-bracket__player',
          playerId && winnerId === playerId && 'is-winner',
        )}
      >
        {playerId && winnerId === playerId && (
          <span role="img" aria-label="Winner">
            ✓
          </span>
        )}
        <ParticipantLink {...{ participants, playerId, stranger }} />
        {state && hp !== undefined && (
          <span className="qlmr-tourney-bracket__hp">
            {hp}/{maxHp ?? 0}
          </span>
        )}
        {state && <LiveHealth name={participantName(participants, playerId, stranger)} {...{ hp, maxHp }} />}
      </div>
    );
  };
  // A bye has only one player, taken from `player1Id`. No health is passed, so neither numbers nor
  // a bar appear.
  if (status === 'BYE') {
    return (
      <li className="is-over">
        <span className="qlmr-badge">BYE</span>
        {player(player1Id)}
      </li>
    );
  }
  return (
    <li className={classNames(live && 'is-live', status === 'COMPLETED' && 'is-over')}>
      {live && <span className="qlmr-badge qlmr-badge--red">LIVE</span>}
      {player(player1Id, state?.player1Hp, state?.player1MaxHp)}
      <span className="qlmr-tourney-bracket__vs">vs</span>
      {player(player2Id, state?.player2Hp, state?.player2MaxHp)}
    </li>
  );
}
