/*
 * Shows either one open deck or the list of archetypes, depending on whether `selected` is null.
 * The selection comes from the parent, while window, sort, format and search are state here, above
 * both branches, so they survive opening a deck and going back. Window and format shape the
 * request; sort and search are only handed to the list and never cause a new one.
 */
import { useState } from 'react';
import { formatsFor } from '#shared/formats/formats';
import type { GameType } from '#shared/games/game-types';
import type { MetaSort } from '#shared/stats/deck-meta';
import type { StatsWindow } from '#shared/stats/measures';
import { useAnswer } from '../../../core/async/use-answer';
import { SegmentedControl } from '../../../core/kit/choices/segmented-control';
import { Beside } from '../kit/beside';
import { Loaded } from '../kit/loaded';
import { LONG_WINDOWS } from '../kit/long-windows';
import { fetchDeckMeta } from '../leaderboard-client';
import { DeckArchetypeDetail } from './deck-archetype-detail';
import { DeckArchetypeList } from './deck-archetype-list';
import { DeckInsightsAside } from './deck-insights-aside';

interface DeckArchetypesViewProps {
  game: GameType;
  /** The key of the open deck, or null for the list of all. */
  selected: string | null;
  onOpen: (key: string) => void;
  onClose: () => void;
}

/** The deck archetypes of a card game, with their share and win rate. */
export function DeckArchetypesView({ game, selected, onOpen, onClose }: DeckArchetypesViewProps) {
  const [window, setWindow] = useState<StatsWindow>('30d');
  const [sort, setSort] = useState<MetaSort>('share');
  // The raw choice isn't reset when `game` changes. The code below reads `format` instead, which
  // is checked against the current game.
  const [chosenFormat, setFormat] = useState('');
  const [search, setSearch] = useState('');
  // Ignore a format that the current game doesn't have.
  const format = formatsFor(game).some(({ id }) => id === chosenFormat) ? chosenFormat : '';
  // The key holds all three arguments of the request, so a change of any of them gives a new key.
  // It is null while a deck is open, since that branch doesn't use this answer.
  const meta = useAnswer(selected === null ? `${game} ${window} ${format}` : null, async () => {
    const { decks, totals } = await fetchDeckMeta(game, window, format);
    // The throw rejects the promise, so an answer without `totals` never reaches the list. It also
    // narrows the type of `totals` for the object returned below.
    if (!totals) throw new Error('The answer contains no number of matches for the decks');
    return { decks, totals };
  });
  const windows = <SegmentedControl options={LONG_WINDOWS} value={window} onChange={setWindow} />;
  // The key of the detail joins game and deck, so React mounts a fresh one for another deck
  // instead of carrying its state over. A change of window keeps the mounted detail.
  if (selected !== null) {
    return (
      <div className="qlmr-leaderboard__main">
        {windows}
        <DeckArchetypeDetail
          key={`${game} ${selected}`}
          game={game}
          archetypeKey={selected}
          window={window}
          onOpen={onOpen}
          onClose={onClose}
        />
      </div>
    );
  }
  return (
    <Beside aside={<DeckInsightsAside game={game} onOpen={onOpen} />}>
      {windows}
      <Loaded of={meta} failure="Couldn’t load deck archetypes">
        {(answer) => (
          <DeckArchetypeList
            game={game}
            meta={answer}
            {...{ format, setFormat, sort, setSort, search, setSearch }}
            onOpen={onOpen}
          />
        )}
      </Loaded>
    </Beside>
  );
}
