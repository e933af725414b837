/*
 * Shows games, wins, losses and win rate of one game, or a short notice if none were played. The
 * counts come from the caller, so the main panel needs no request. For a game with factions a
 * second panel fetches the results of each faction by itself and can show its loading line while
 * the main panel is already complete. HeroStatRow is imported as a value because list uses it to
 * read the answer.
 */
import { HeroStatRow } from '#shared/api/stats';
import { hasFactions, pickLabelFor } from '#shared/factions/factions';
import { isWebcamGame } from '#shared/games/catalog';
import type { GameType } from '#shared/games/game-types';
import { list } from '#shared/lib/reading';
import { countText } from '#shared/lib/texts';
import { exactPctOf } from '#shared/stats/measures';
import { NO_GAMES, type WinLossCounts } from '#shared/stats/win-rate';
import { GAME_NAMES } from '../../../content/games/game-names';
import { HUES } from '../../../content/heroes/hues';
import { callService } from '../../../core/api/call-service';
import { useAnswer } from '../../../core/async/use-answer';
import { SparkleField } from '../../../core/kit/banner/sparkle-field';
import { Panel } from '../../../core/kit/layout/panel';
import { LoadingLine } from '../../../core/kit/notices/loading-line';
import { WinRateBar } from '../../../core/kit/tiles/win-rate-bar';
import { BigStat, BigStats } from './big-stat';
import { winRateText } from './game-figures';
import './game-record.css';

interface GameRecordViewProps {
  playerId: string;
  game: GameType;
  /**
   * Undefined is treated like NO_GAMES, so a caller can pass the result of a lookup as it is.
   */
  counts: WinLossCounts | undefined;
}

/** The statistics of a game for which only results are recorded. */
export function GameRecordView({ playerId, game, counts = NO_GAMES }: GameRecordViewProps) {
  const name = GAME_NAMES[game];
  // Only changes the wording, between ranked matches and locally recorded games; the figures are
  // the same for both.
  const isOnline = isWebcamGame(game);
  // Returning here also keeps the faction panel from being mounted, so no request is made for a
  // game without results.
  if (counts.gamesPlayed === 0) {
    return (
      <div className="qlmr-no-record">
        <SparkleField tone="teal" count={8} />
        <p>{isOnline ? `No ranked ${name} matches yet.` : `No ${name} games recorded yet.`}</p>
      </div>
    );
  }
  return (
    <>
      <Panel eyebrow={isOnline ? 'Ranked Record' : 'Record'} title={name} contentClassName="qlmr-game-record">
        <BigStats>
          <BigStat label="Games Played" value={counts.gamesPlayed} />
          <BigStat label="Wins" value={counts.wins} color={HUES.yellow} />
          <BigStat label="Losses" value={counts.losses} color={HUES.red} />
          <BigStat label="Win Rate" value={winRateText(counts)} color={HUES.cyan} />
        </BigStats>
        <WinRateBar percent={exactPctOf(counts.wins, counts.gamesPlayed)} />
        <p>
          {isOnline
            ? `${name} play doesn't track heroes or local (in-person / casual) surfaces — just games, wins, and losses.`
            : `${name} results come from Local Play and Tournament: Local Play — games, wins, and losses.`}
        </p>
      </Panel>
      {hasFactions(game) && playerId && <MinisFactionRows playerId={playerId} game={game} />}
    </>
  );
}

/** Returns an empty list if the request fails: this part isn't worth an error. */
const fetchFactionRows = (playerId: string, game: GameType) =>
  callService(`/api/stats/${encodeURIComponent(playerId)}/heroes?gameType=${game}`, list(HeroStatRow)).catch(
    () => [],
  );

/**
 * The rows have three states: absent while there is no answer, empty, and filled. A failed request
 * arrives as an empty list, so it ends the loading line and shows the text for no results.
 */
function MinisFactionRows({ playerId, game }: { playerId: string; game: GameType }) {
  const label = pickLabelFor(game) ?? 'Faction';
  // The key contains both inputs of the request. If fetchFactionRows gets another parameter, it
  // belongs in the key as well, or two different requests would share one key.
  const { answer: rows } = useAnswer(`${playerId} ${game}`, () => fetchFactionRows(playerId, game));
  return (
    <Panel eyebrow={`${label} Record`} title={GAME_NAMES[game]}>
      {!rows && <LoadingLine />}
      {rows?.length === 0 && <p>No {label.toLowerCase()} results yet.</p>}
      <ul className="qlmr-faction-record">
        {rows?.map(({ slug, name, gamesPlayed, wins, losses, winRate }) => (
          <li key={slug}>
            <strong>{name}</strong>
            <span>
              {countText(gamesPlayed, 'game')} · {wins}W / {losses}L · {gamesPlayed > 0 ? `${winRate}%` : '—'}
            </span>
          </li>
        ))}
      </ul>
    </Panel>
  );
}
