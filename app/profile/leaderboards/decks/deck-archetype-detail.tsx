/*
 * Loads one deck archetype and shows its figures, or a notice if it isn't public. Breadcrumbs and
 * a Back button lead out through `onClose` in these states, and also while loading or after a
 * failure.
 */
import type { GameType } from '#shared/games/game-types';
import type { StatsWindow } from '#shared/stats/measures';
import { useAnswer } from '../../../core/async/use-answer';
import { EmptyState } from '../../../core/kit/notices/empty-state';
import { Breadcrumbs } from '../kit/breadcrumbs';
import { Loaded } from '../kit/loaded';
import { DeckNotFoundError, fetchDeckArchetype } from '../leaderboard-client';
import { ArchetypeFigures } from './archetype-figures';

interface DeckArchetypeDetailProps {
  game: GameType;
  archetypeKey: string;
  window: StatsWindow;
  onOpen: (key: string) => void;
  onClose: () => void;
}

/**
 * A literal type, so comparing with it separates this case from real statistics for the type
 * checker too.
 */
const NOT_PUBLIC = 'not public' as const;

/** The statistics of one deck archetype. */
export function DeckArchetypeDetail(props: DeckArchetypeDetailProps) {
  const { game, archetypeKey, window, onClose } = props;
  const stats = useAnswer(window, () =>
    fetchDeckArchetype(game, archetypeKey, window).catch((error): typeof NOT_PUBLIC => {
      // Turned into an answer, so the page shows a calm notice. Other errors are thrown on and end
      // in the failure message.
      if (error instanceof DeckNotFoundError) return NOT_PUBLIC;
      throw error;
    }),
  );
  // The crumbs are passed as an array, so the buttons need keys.
  const up = (label: string) => (
    <button key={label} type="button" onClick={onClose}>
      {label}
    </button>
  );
  const back = (
    <button type="button" className="qlmr-btn" onClick={onClose}>
      Back
    </button>
  );
  // Until the statistics are there, the last crumb has no name to show.
  const { answer } = stats;
  return (
    <>
      <Breadcrumbs>
        {[up('Leaderboards'), up('Decks'), answer && answer !== NOT_PUBLIC && answer.archetype.name]}
      </Breadcrumbs>
      <Loaded of={stats} failure="Couldn’t load this deck archetype.">
        {(found) =>
          found === NOT_PUBLIC ? (
            <EmptyState action={back}>This deck archetype isn’t public yet</EmptyState>
          ) : (
            <ArchetypeFigures {...props} stats={found} back={back} />
          )
        }
      </Loaded>
      {stats.hasFailed && back}
    </>
  );
}
