/*
 * Lists the games in `GAME_TYPE_ORDER` with one player's figures and lets the viewer unfold a
 * single game at a time. `gameFigures` turns the profile into one record per game, and that record
 * feeds both the row and its details. Which game is open is kept in the list, not in the rows, so
 * the rows only report clicks through `onToggle`. The heroes come from outside and are passed on
 * only to games that have heroes.
 */
import { useState } from 'react';
import { heroOfRecord, type PlayerProfileSummary, type ProfileHero } from '#shared/api/player-profiles';
import type { GameType } from '#shared/games/game-types';
import { hasHeroes } from '#shared/games/has-heroes';
import { countText } from '#shared/lib/texts';
import { surfaceStatRows } from '#shared/stats/surface-stats';
import { GAME_TYPE_ORDER } from '../content/games/game-lists';
import { GAME_SHORT_NAMES } from '../content/games/game-names';
import { GameGlyph } from '../core/kit/icons/game-glyph';
import { styleVariables } from '../core/kit/style-variables';
import { type GameFigures, gameFigures, winRateTone } from './profile-figures';
import './games-of-profile.css';

/** If more games than this were never played, they are only counted: a long list of them would hide the others. */
const UNPLAYED_SHOWN_MAX = 3;

interface GamesOfProfileProps {
  profile: PlayerProfileSummary;
  /** Heroes of Dice Throne. */
  heroes: readonly ProfileHero[];
}

/** A list of all games with the player's statistics. Clicking on one shows its details. */
export function GamesOfProfile({ profile, heroes }: GamesOfProfileProps) {
  // Holds one game, not a set, so opening a second game closes the first. Null means that all rows
  // are folded.
  const [openGame, setOpenGame] = useState<GameType | null>(null);
  const games = GAME_TYPE_ORDER.map((game) => gameFigures(profile, game));
  const played = games.filter(({ gamesPlayed }) => gamesPlayed > 0);
  const unplayed = games.length - played.length;
  // Up to three unplayed games still get a disabled row among the others. With 19 games of which 2
  // were played, 17 are unplayed, so only the 2 played rows are drawn and the text below counts
  // the other 17.
  const isShort = unplayed > UNPLAYED_SHOWN_MAX;
  return (
    <section className="qlmr-profile-games">
      <h3>By Game</h3>
      {(isShort ? played : games).map((figures) => (
        <ProfileGamePanel
          key={figures.game}
          figures={figures}
          heroes={hasHeroes(figures.game) ? heroes : []}
          isOpen={figures.game === openGame}
          onToggle={() => setOpenGame(figures.game === openGame ? null : figures.game)}
        />
      ))}
      {isShort && <p>{`+${countText(unplayed, 'game')} not played yet`}</p>}
    </section>
  );
}

interface ProfileGamePanelProps {
  figures: GameFigures;
  heroes: readonly ProfileHero[];
  isOpen: boolean;
  onToggle: () => void;
}

function ProfileGamePanel({ figures, heroes, isOpen, onToggle }: ProfileGamePanelProps) {
  const { game, gamesPlayed, wins, losses, winRate, rating, rank } = figures;
  // A game without matches has nothing to unfold: its button is disabled, and `aria-expanded` is
  // left out so that it isn't announced as collapsible. The win rate bar is left out too, since a
  // rate of 0% would look like a row of defeats.
  const isPlayed = gamesPlayed > 0;
  return (
    <div className="qlmr-profile-games__game">
      <button
        type="button"
        className="qlmr-profile-games__row"
        aria-expanded={isPlayed ? isOpen : undefined}
        disabled={!isPlayed}
        onClick={onToggle}
      >
        <GameGlyph gameType={game} name="none" small />
        <span className="qlmr-profile-games__name">
          {GAME_SHORT_NAMES[game]}
          {isPlayed && (
            <span
              className="qlmr-profile-games__bar"
              style={styleVariables({ '--rate': `${winRate}%`, '--tone': `var(--${winRateTone(winRate)})` })}
            />
          )}
        </span>
        <span>
          {wins}W · {losses}L
        </span>
        <span className="qlmr-badge">{rating}</span>
        {rank !== null && <span className="qlmr-badge qlmr-badge--gold">#{rank}</span>}
      </button>
      {isOpen && <GameDetails figures={figures} heroes={heroes} />}
    </div>
  );
}

function GameDetails({ figures, heroes }: Pick<ProfileGamePanelProps, 'figures' | 'heroes'>) {
  // A game can have totals without a breakdown by surface, and then a sentence replaces the list.
  // If there is a breakdown, a surface without games shows a dash instead of 0W–0L.
  const { surfaces } = figures;
  return (
    <div className="qlmr-profile-games__details">
      {surfaces ? (
        <dl>
          {surfaceStatRows(surfaces).map(({ surface, label, games, wins, losses }) => (
            <div key={surface}>
              <dt>{label}</dt>
              <dd>{games > 0 ? `${wins}W–${losses}L` : '—'}</dd>
            </div>
          ))}
        </dl>
      ) : (
        <p>No surface breakdown available.</p>
      )}
      {heroes.length > 0 && (
        <>
          <h4>Top Characters</h4>
          <ul>
            {heroes.map((hero) => (
              <li key={heroOfRecord(hero).slug}>
                {heroOfRecord(hero).name} {hero.wins}–{hero.losses ?? 0}
              </li>
            ))}
          </ul>
        </>
      )}
    </div>
  );
}
