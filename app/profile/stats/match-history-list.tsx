/*
 * Renders matches as an ordered list, in the order in which the caller passes them; nothing here
 * sorts or shortens it. Each entry goes to a row, which picks the picture, the names and the
 * figures by the fields that the entry has, so that an incomplete entry still gives a readable
 * row.
 */
import type { ReactNode } from 'react';
import type { MatchHistoryEntry } from '#shared/api/stats';
import { isGameType } from '#shared/games/game-types';
import { hasHeroes } from '#shared/games/has-heroes';
import { gameDisplayName } from '../../content/games/game-lookups';
import { HeroPortrait } from '../../content/heroes/portraits/hero-portrait';
import { GameGlyph } from '../../core/kit/icons/game-glyph';
import { EmptyState } from '../../core/kit/notices/empty-state';
import './match-history.css';

interface MatchHistoryListProps {
  history: readonly MatchHistoryEntry[];
  /** Shown below the text if there are no matches. */
  whenEmpty?: ReactNode;
}

/** The player's latest matches, newest first. */
export function MatchHistoryList({ history, whenEmpty }: MatchHistoryListProps) {
  if (history.length === 0) return <EmptyState action={whenEmpty}>No matches yet</EmptyState>;
  return (
    <ol className="qlmr-match-history">
      {history.map((entry) => (
        <HistoryRow key={entry.id} entry={entry} />
      ))}
    </ol>
  );
}

/**
 * The portrait needs a character and a game that has heroes or isn't known; otherwise a span of
 * the same class takes its place, with the game's glyph if the type is a known one. With a
 * character, the game's name moves to second place.
 */
function HistoryRow({ entry }: { entry: MatchHistoryEntry }) {
  const { result, character, game, damageDealt, damageReceived } = entry;
  const { gameType = '', mode, startedAt } = game;
  // Without a game type the mode names the game, e.g. "duel".
  const gameName = gameType ? gameDisplayName(gameType) : mode;
  // An undefined or unreadable time doesn't throw here but gives an invalid date, which the row
  // shows as a dash.
  const began = new Date(startedAt);
  return (
    <li data-result={result}>
      <b>{result ?? '—'}</b>
      {/* Some games have no heroes. */}
      {character && (!gameType || hasHeroes(gameType)) ? (
        <HeroPortrait slug={character.slug} name="" variant="mask" className="qlmr-match-history__who" />
      ) : (
        <span className="qlmr-match-history__who">
          {isGameType(gameType) && <GameGlyph gameType={gameType} name="none" layout="row" />}
        </span>
      )}
      <p>
        <strong>{character?.name ?? gameName}</strong>
        {character && <span>{gameName}</span>}
      </p>
      <dl>
        {damageDealt !== undefined && <Figure value={damageDealt} label="dealt" />}
        {damageReceived !== undefined && <Figure value={damageReceived} label="taken" />}
      </dl>
      <time dateTime={startedAt}>{Number.isNaN(began.getTime()) ? '—' : began.toLocaleDateString()}</time>
    </li>
  );
}

/**
 * The row leaves a figure out for undefined only, so that 0 damage still appears.
 */
function Figure({ value, label }: { value: number; label: 'dealt' | 'taken' }) {
  return (
    <div className={`is-${label}`}>
      <dd>{value}</dd>
      <dt>{label}</dt>
    </div>
  );
}
