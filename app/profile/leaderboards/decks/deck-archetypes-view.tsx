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
  /** The deck that is looked at, or null for all of them. */
  selected: string | null;
  onOpen: (key: string) => void;
  onClose: () => void;
}

/** What is played in a card game, and how well it does. */
export function DeckArchetypesView({ game, selected, onOpen, onClose }: DeckArchetypesViewProps) {
  const [window, setWindow] = useState<StatsWindow>('30d');
  const [sort, setSort] = useState<MetaSort>('share');
  const [chosenFormat, setFormat] = useState('');
  const [search, setSearch] = useState('');
  // Another game has other formats.
  const format = formatsFor(game).some(({ id }) => id === chosenFormat) ? chosenFormat : '';
  const meta = useAnswer(selected === null ? `${game} ${window} ${format}` : null, async () => {
    const { decks, totals } = await fetchDeckMeta(game, window, format);
    if (!totals) throw new Error('There is no telling how many games the decks come from');
    return { decks, totals };
  });
  const windows = <SegmentedControl options={LONG_WINDOWS} value={window} onChange={setWindow} />;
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
