/*
 * Loads the formats of a game for a chosen window and shows them as a grid of cards beside
 * `FormatsAside`. The window is state here, although its control sits in the aside, because the
 * request depends on it. Both sides share the one answer, so they show the same period.
 */
import { useState } from 'react';
import type { FormatStatsRow } from '#shared/api/deck-meta';
import { defaultFormat } from '#shared/formats/formats';
import type { GameType } from '#shared/games/game-types';
import { playerCountDeltas } from '#shared/stats/deck-meta';
import type { StatsWindow } from '#shared/stats/measures';
import { useAnswer } from '../../../core/async/use-answer';
import { Beside } from '../kit/beside';
import { Loaded } from '../kit/loaded';
import { NothingYet } from '../kit/nothing-yet';
import { fetchFormatStats } from '../leaderboard-client';
import { FormatCard } from './format-card';
import { FormatsAside } from './formats-aside';

interface FormatsViewProps {
  game: GameType;
  /** Opens the players' board for this format. */
  onSelect: (formatId: string) => void;
}

/** The formats of a card game and how often they are played. */
export function FormatsView({ game, onSelect }: FormatsViewProps) {
  const [window, setWindow] = useState<StatsWindow>('all');
  // The key joins both arguments of the request, so a change of game or window asks for new rows.
  const formats = useAnswer(`${game} ${window}`, () =>
    fetchFormatStats(game, window).then((stats) => stats.formats),
  );
  return (
    <Beside aside={<FormatsAside formats={formats} window={window} onWindow={setWindow} />}>
      <Loaded of={formats} failure="Couldn’t load formats">
        {(rows) => <Formats game={game} rows={rows} onSelect={onSelect} />}
      </Loaded>
    </Beside>
  );
}

function Formats({ game, rows, onSelect }: FormatsViewProps & { rows: readonly FormatStatsRow[] }) {
  if (rows.length === 0) return <NothingYet>No formats registered for this game</NothingYet>;
  // Indexed by id, so a card finds its trend without relying on both lists having the same order.
  // A format without a trend gets undefined, which `PlayerDeltaBadge` accepts.
  const trends = new Map(playerCountDeltas(rows).map((trend) => [trend.id, trend]));
  // The active card is the one whose id matches `defaultFormat`. If the game has no default, the
  // comparison is with undefined and no card is marked.
  return (
    <ul className="qlmr-grid">
      {rows.map((format, index) => (
        <li key={format.id}>
          <FormatCard
            format={format}
            game={game}
            index={index}
            isActive={format.id === defaultFormat(game)?.id}
            trend={trends.get(format.id)}
            onView={() => onSelect(format.id)}
          />
        </li>
      ))}
    </ul>
  );
}
