/*
 * Lists the player's matches, each as a link to its replay. The page supplies texts, the loader
 * and the row layout, while `OwnListPage` finds the player id, calls the loader with it and
 * chooses between the loading, failed, empty and filled states. The matches themselves come from
 * the replay store, which the loader fills. Accounts without a profile get an invitation to create
 * one, since there is no id to load matches for.
 */
import type { ReplayGameEntry } from '#shared/api/replays';
import { localDayText, MINUTE_MS } from '#shared/lib/dates';
import { roundTo } from '#shared/lib/numbers';
import { ownValue } from '#shared/lib/records';
import { GAME_SHORT_NAMES } from '../../content/games/game-names';
import { HeroPortrait } from '../../content/heroes/portraits/hero-portrait';
import { GoButton } from '../../core/kit/buttons/go-button';
import { GameGlyph } from '../../core/kit/icons/game-glyph';
import { EmptyState } from '../../core/kit/notices/empty-state';
import { OwnListPage } from './own-list-page';
import { useReplayStore } from './replay-store';
import { resultColor } from './result-color';
import './replays-page.css';

/** The player's matches that can be replayed. */
export function ReplaysPage() {
  const games = useReplayStore((store) => store.games);
  const gamesLoading = useReplayStore((store) => store.gamesLoading);
  return (
    <OwnListPage
      title="Replays"
      other={
        <GoButton className="qlmr-btn" to="/reels">
          Saved Reels
        </GoButton>
      }
      items={games}
      isLoading={gamesLoading}
      load={useReplayStore.getState().loadGames}
      loading="Loading games..."
      empty={
        <EmptyState title="No games yet">Play some matches and they'll appear here for replay.</EmptyState>
      }
      withoutProfile={
        <EmptyState
          action={
            <GoButton className="qlmr-btn qlmr-btn--primary" to="/profile">
              Create Profile
            </GoButton>
          }
        >
          Create a profile to view your game history.
        </EmptyState>
      }
    >
      {(all) => (
        <ul className="qlmr-replays">
          {all.map((game) => (
            <li key={game.gameId}>
              <RecordedGame game={game} />
            </li>
          ))}
        </ul>
      )}
    </OwnListPage>
  );
}

/**
 * The difference of the two times in minutes: from 20:00 to 20:25 is 1,500,000 ms, shown as "25
 * min". Without an end time there is nothing to subtract, so the match counts as running.
 */
function durationText({ startedAt, endedAt }: ReplayGameEntry): string {
  if (!endedAt) return 'In progress';
  return `${roundTo((Date.parse(endedAt) - Date.parse(startedAt)) / MINUTE_MS)} min`;
}

/**
 * Several fields can be missing, and each has its own fallback. The picture is the hero's
 * portrait, else the game's glyph, else nothing. The heading is the character's name or the game's
 * short name, and the outcome is the result or, while that is null, the status. The hit points are
 * compared with null because a final value of 0 has to be shown.
 */
function RecordedGame({ game }: { game: ReplayGameEntry }) {
  const { gameId, gameType, characterSlug, characterName, mode, startedAt, result, status, finalHp } = game;
  return (
    <GoButton className="qlmr-replays__game" to={`/replays/${encodeURIComponent(gameId)}`}>
      <span className="qlmr-replays__picture">
        {characterSlug ? (
          <HeroPortrait slug={characterSlug} name="" />
        ) : (
          gameType && <GameGlyph gameType={gameType} name="none" small />
        )}
      </span>
      <span>
        <b>{characterName ?? ownValue(GAME_SHORT_NAMES, gameType)}</b> {mode}
        <small>
          {localDayText(startedAt, 'short')} • {durationText(game)}
        </small>
      </span>
      <span className="qlmr-replays__outcome">
        <b style={{ color: resultColor(result) }}>{result ?? status}</b>
        {finalHp !== null && <small>{finalHp} HP</small>}
      </span>
      <span aria-hidden="true">›</span>
    </GoButton>
  );
}
