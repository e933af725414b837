/*
 * Draws the page of one deck archetype: headline figures, win rate trend, top pilots, formats,
 * matchups and recent games. The first four come finished in `stats`, while matchups and games are
 * requested here and load on their own. The lists share `Lines` for their rows and empty text, and
 * most rows share `Record` for wins, losses and rate. Clicking another archetype reports its key
 * through `onOpen`.
 */
import type { ReactNode } from 'react';
import { displayPlayerName } from '#shared/account/deleted-players';
import type { DeckArchetypeStats, DeckGame } from '#shared/api/deck-meta';
import type { GameType } from '#shared/games/game-types';
import { relativeTime } from '#shared/lib/dates';
import { type StatsWindow, wholePctOf } from '#shared/stats/measures';
import type { WinRatePoint } from '#shared/stats/win-rate-series';
import { useAnswer } from '../../../core/async/use-answer';
import { Panel } from '../../../core/kit/layout/panel';
import { StatTile } from '../../../core/kit/tiles/stat-tile';
import { DeckIdentityChips } from '../../../play/decks/deck-identity-chips';
import { winRateColor } from '../../pieces/win-rate-tones';
import { Loaded } from '../kit/loaded';
import { ResultBadge } from '../kit/result-badge';
import { WinRateSparkline } from '../kit/win-rate-sparkline';
import { fetchDeckGames, fetchDeckMatchups } from '../leaderboard-client';
import { PlayerCell } from '../players/player-cell';
import './decks.css';

/** The win rate after each match. The oldest match must come first. */
function deckTrendPoints(trend: readonly number[]): WinRatePoint[] {
  // Lives outside the callback and grows from match to match, which is why the order of `trend`
  // matters.
  let wins = 0;
  return trend.map((entry, index) => {
    const won = entry === 1;
    if (entry !== 0) wins += 1;
    // The divisor is the number of matches so far, not the length of the list. For 1, 0, 1 the
    // points are based on 1 of 1, 1 of 2 and 2 of 3.
    return { index, won, cumulativeWinRate: wholePctOf(wins, index + 1) };
  });
}

/**
 * `stats` must already be loaded. `back` is a finished button from the caller, which also uses it
 * in its own notices. `onOpen` expects the key of an archetype, not its name.
 */
interface ArchetypeFiguresProps {
  game: GameType;
  archetypeKey: string;
  window: StatsWindow;
  onOpen: (key: string) => void;
  stats: DeckArchetypeStats;
  back: ReactNode;
}

/**
 * The `window` parameter is the time span of the statistics and hides the browser's global
 * `window` inside this component.
 */
export function ArchetypeFigures({ game, archetypeKey, window, onOpen, stats, back }: ArchetypeFiguresProps) {
  const { archetype, pilots, formats, trend } = stats;
  // Two separate answers, each with its own `Loaded` below, so a failure of one leaves the other
  // panel and the figures above usable.
  const matchups = useAnswer(window, () => fetchDeckMatchups(game, archetypeKey, window));
  const games = useAnswer(window, () => fetchDeckGames(game, archetypeKey, window));
  return (
    <>
      <header className="qlmr-deck-head">
        <DeckIdentityChips gameType={game} identity={archetype.identity} />
        <h2>{archetype.name}</h2>
        {back}
      </header>
      <div className="qlmr-statrow">
        <StatTile label="Games" value={archetype.games} />
        <StatTile label="Win Rate" value={`${archetype.winRate}%`} accent="gold" />
        <StatTile label="Play Share" value={`${archetype.share}%`} accent="magenta" />
        <StatTile label="Pilots" value={archetype.players} accent="green" />
      </div>
      <Panel title="Win Rate Trend" accent="colosseum">
        <WinRateSparkline points={deckTrendPoints(trend)} />
      </Panel>
      <div className="qlmr-deck-panels">
        <Panel title="Top Pilots" accent="colosseum">
          <Lines rows={pilots} empty="No pilot data yet">
            {(pilot) => ({
              key: pilot.playerId,
              content: (
                <>
                  <PlayerCell player={pilot} />
                  <Record of={pilot} />
                </>
              ),
            })}
          </Lines>
        </Panel>
        <Panel title="Format Split" accent="colosseum">
          <Lines rows={formats} empty="No format data yet">
            {(format) => ({
              key: format.id,
              content: (
                <>
                  {format.name}
                  <Record of={format} />
                </>
              ),
            })}
          </Lines>
        </Panel>
        <Panel title="Matchups" accent="colosseum">
          <Loaded of={matchups} failure="Couldn’t load matchups.">
            {(rows) => (
              <Lines rows={rows} empty="No matchup data yet">
                {(deck) => ({
                  key: deck.key,
                  content: (
                    <button type="button" className="qlmr-deck-lines__link" onClick={() => onOpen(deck.key)}>
                      <DeckIdentityChips gameType={game} identity={deck.identity} />
                      <strong>{deck.name}</strong>
                      <Record of={deck} />
                    </button>
                  ),
                })}
              </Lines>
            )}
          </Loaded>
        </Panel>
        <Panel title="Recent Games" accent="colosseum">
          <Loaded of={games} failure="Couldn’t load recent games.">
            {(answer) => (
              <Lines rows={answer.games} empty="No games recorded yet">
                {(one) => ({ key: one.gameId, content: <RecentGame game={one} onOpen={onOpen} /> })}
              </Lines>
            )}
          </Loaded>
        </Panel>
      </div>
    </>
  );
}

/**
 * `children` is a function that describes one row, not ready elements. It returns the key apart
 * from the content because `Lines` creates the list item, and React needs the key there. Keys must
 * be unique within a list.
 */
interface LinesProps<T> {
  rows: readonly T[];
  empty: string;
  children: (row: T) => { key: string; content: ReactNode };
}

/**
 * An empty list becomes a plain sentence, so no empty `ul` is left in the panel.
 */
function Lines<T>({ rows, empty, children }: LinesProps<T>) {
  if (rows.length === 0) return <p>{empty}</p>;
  return (
    <ul className="qlmr-deck-lines">
      {rows.map(children).map(({ key, content }) => (
        <li key={key}>{content}</li>
      ))}
    </ul>
  );
}

interface RecordProps {
  of: { wins: number; losses: number; winRate: number };
}

/**
 * The percentage is shown as it was delivered, but its colour is worked out from wins and losses,
 * so the three values must belong together. As a function this is a value only, and the built-in
 * type `Record` stays available.
 */
function Record({ of: { wins, losses, winRate } }: RecordProps) {
  return (
    <span className="qlmr-deck-record">
      {wins}–{losses} <b style={{ color: winRateColor(wins, losses) }}>{winRate}%</b>
    </span>
  );
}

/**
 * The opponent is a link only if their archetype has a key, since `onOpen` needs one. With a key
 * but no archetype name, the button shows the player's name instead; without a key, that name is
 * plain text. A game without an end time shows a dash.
 */
function RecentGame({ game, onOpen }: { game: DeckGame; onOpen: (key: string) => void }) {
  const { result, endedAt, opponent } = game;
  const { displayName, archetypeKey, archetypeName } = opponent;
  const name = displayPlayerName(displayName);
  return (
    <>
      <ResultBadge result={result} />
      <span>
        vs{' '}
        {archetypeKey ? (
          <button type="button" className="qlmr-deck-link" onClick={() => onOpen(archetypeKey)}>
            {archetypeName ?? name}
          </button>
        ) : (
          name
        )}
      </span>
      <span className="qlmr-deck-record">{endedAt ? relativeTime(endedAt) : '—'}</span>
    </>
  );
}
