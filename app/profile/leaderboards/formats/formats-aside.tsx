/*
 * Shows three cards beside the formats: the most popular ones, the trends in their players and
 * notes on the metagame. All three read the same answer, so they load and fail together. The
 * window belongs to the parent, and the control in the trends card only reports a choice through
 * `onWindow`. As `FormatsView` loads the formats by window, that choice changes the other two
 * cards and the grid as well.
 */
import type { FormatStatsRow } from '#shared/api/deck-meta';
import { alphabetical, mostFirst, sortedBy } from '#shared/lib/sorting';
import { playerCountDeltas } from '#shared/stats/deck-meta';
import type { StatsWindow } from '#shared/stats/measures';
import { metaInsights } from '#shared/stats/meta-insights';
import { SegmentedControl } from '../../../core/kit/choices/segmented-control';
import { STATS_WINDOW_OPTIONS } from '../../pieces/window-options';
import { FactCard } from '../kit/fact-card';
import type { Asked } from '../kit/loaded';
import { notesOf } from '../kit/notes';
import { PlayerDeltaBadge } from './player-delta-badge';
import './formats.css';

const POPULAR_SHOWN = 5;

type Formats = Asked<readonly FormatStatsRow[]>;

interface FormatTrendsCardProps {
  formats: Formats;
  window: StatsWindow;
  onWindow: (window: StatsWindow) => void;
}

export function FormatsAside(props: FormatTrendsCardProps) {
  return (
    <>
      <PopularFormatsCard formats={props.formats} />
      <FormatTrendsCard {...props} />
      <MetagameNotesCard formats={props.formats} />
    </>
  );
}

function PopularFormatsCard({ formats }: { formats: Formats }) {
  return (
    <FactCard title="Popular Formats" of={formats} failure="Couldn’t load popular formats.">
      {(rows) => {
        // Formats that nobody played are dropped before the cut, so fewer than `POPULAR_SHOWN` can
        // remain. If none remain, there is no list at all.
        const played = rows.filter(({ players }) => players > 0);
        // The name breaks ties, so equal formats have a fixed order. With Beta at 9 players, Alpha
        // at 9 and Gamma at 4, the list is Alpha, Beta, Gamma.
        const popular = sortedBy(played, mostFirst('players'), alphabetical('name')).slice(0, POPULAR_SHOWN);
        return (
          popular.length > 0 && (
            <ol className="qlmr-format-lines is-ranked">
              {popular.map(({ id, name, players }) => (
                <li key={id}>
                  <strong>{name}</strong>
                  <span>{players}</span>
                </li>
              ))}
            </ol>
          )
        );
      }}
    </FactCard>
  );
}

function FormatTrendsCard({ formats, window, onWindow }: FormatTrendsCardProps) {
  // The control is passed as `head` and not drawn with the rows, because it doesn't depend on
  // them.
  return (
    <FactCard
      title="Format Trends"
      of={formats}
      failure="Couldn’t load format trends."
      head={<SegmentedControl options={STATS_WINDOW_OPTIONS} value={window} onChange={onWindow} />}
    >
      {(rows) =>
        rows.length > 0 && (
          <ul className="qlmr-format-lines">
            {playerCountDeltas(rows).map((trend) => (
              <li key={trend.id}>
                <strong>{trend.name}</strong>
                <span>
                  {trend.players} <PlayerDeltaBadge trend={trend} />
                </span>
              </li>
            ))}
          </ul>
        )
      }
    </FactCard>
  );
}

/**
 * No decks are loaded for this view, so `metaInsights` gets an empty list for them and the notes
 * rest on the formats alone.
 */
function MetagameNotesCard({ formats }: { formats: Formats }) {
  return (
    <FactCard title="Metagame Notes" of={formats} failure="Couldn’t load metagame notes.">
      {(rows) => notesOf(metaInsights({ decks: [], formats: rows }))}
    </FactCard>
  );
}
