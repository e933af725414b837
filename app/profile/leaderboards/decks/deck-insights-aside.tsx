/*
 * Loads a game's deck statistics, recent tournaments and format statistics and spreads them over
 * four cards. One deck answer feeds three of the cards, so these load and fail together, while the
 * tournaments have an answer of their own. Each card hands its answer to `FactCard` with a
 * function that turns the loaded data into content. A click on a top deck passes its key up
 * through `onOpen`.
 */
import type { DeckMetaRow, FormatStatsRow, RecentDeckTournaments } from '#shared/api/deck-meta';
import { identityColor } from '#shared/cards/identities';
import type { GameType } from '#shared/games/game-types';
import { relativeTime } from '#shared/lib/dates';
import { countText } from '#shared/lib/texts';
import { metaHighlights, topMetaRows } from '#shared/stats/deck-meta';
import { metaInsights } from '#shared/stats/meta-insights';
import { GAME_NAMES } from '../../../content/games/game-names';
import { useAnswer } from '../../../core/async/use-answer';
import { FactCard } from '../kit/fact-card';
import { type Insight, Insights, insight } from '../kit/insights';
import type { Asked } from '../kit/loaded';
import { notesOf } from '../kit/notes';
import { ShareBar } from '../kit/share-bar';
import { fetchDeckMeta, fetchFormatStats, fetchRecentDeckTournaments } from '../leaderboard-client';
import './decks.css';

interface DeckInsightsAsideProps {
  game: GameType;
  onOpen: (key: string) => void;
}

/** Cards with an overview of a game's decks since the start. */
export function DeckInsightsAside({ game, onOpen }: DeckInsightsAsideProps) {
  // The window is fixed to `'all'`, so the cards don't follow the window chosen in
  // `DeckArchetypesView`.
  const decks = useAnswer(game, () => fetchDeckMeta(game, 'all').then((meta) => meta.decks));
  const recent = useAnswer(game, () => fetchRecentDeckTournaments(game));
  // Only the notes card uses this. It gets the plain rows and not the whole answer, so it depends
  // on the decks alone and can be drawn without formats.
  const formats = useAnswer(game, () => fetchFormatStats(game, 'all'));
  return (
    <>
      <DeckInsightsCard game={game} decks={decks} />
      <TopArchetypesCard game={game} decks={decks} onOpen={onOpen} />
      <RecentTournamentsCard recent={recent} />
      <MetaNotesCard decks={decks} formats={formats.answer?.formats} />
    </>
  );
}

type Decks = Asked<readonly DeckMetaRow[]>;

function DeckInsightsCard({ game, decks }: { game: GameType; decks: Decks }) {
  return (
    <FactCard title={`${GAME_NAMES[game]} Insights`} of={decks} failure="Couldn’t load deck insights.">
      {(rows) => rows.length > 0 && <Insights entries={insightsOf(rows)} />}
    </FactCard>
  );
}

/**
 * Picks the leading decks with `metaHighlights` and gives each its own figure: a share, a win rate
 * or a number of players. The results of `insight` are spread, so an empty one adds no entry and
 * leaves no gap.
 */
function insightsOf(decks: readonly DeckMetaRow[]): Insight[] {
  const { mostPlayed, highestWinRate, mostPlayers } = metaHighlights(decks);
  return [
    ...insight('Most Played Deck', mostPlayed, ({ name, share }) => ({ name, figure: `${share}%` })),
    ...insight('Highest Win Rate', highestWinRate, ({ name, winRate }) => ({ name, figure: `${winRate}%` })),
    ...insight('Most Pilots', mostPlayers, ({ name, players }) => ({ name, figure: String(players) })),
  ];
}

function TopArchetypesCard({ game, decks, onOpen }: DeckInsightsAsideProps & { decks: Decks }) {
  return (
    <FactCard title="Top Deck Archetypes" of={decks} failure="Couldn’t load top archetypes.">
      {(rows) => {
        const top = topMetaRows(rows);
        // Bars are measured against the highest share among the shown decks, not against 100%.
        // With shares of 12, 9 and 3, `most` is 12, so the 3% deck gets a quarter of the length.
        // The 1 keeps the scale above zero if all shares are 0, and it also covers an empty list,
        // for which `Math.max()` alone gives -Infinity.
        const most = Math.max(1, ...top.map(({ share }) => share));
        // An empty list gives false, which React doesn't render, instead of an empty `ul`. The bar
        // takes its colour from the first entry of `identity` and is muted if `identityColor`
        // finds none.
        return (
          top.length > 0 && (
            <ul className="qlmr-top-decks">
              {top.map(({ key, name, share, identity }) => (
                <li key={key}>
                  <button type="button" onClick={() => onOpen(key)}>
                    <strong>{name}</strong>
                    <span>{share}%</span>
                    <ShareBar
                      parts={[{ value: share, color: identityColor(game, identity[0]) ?? 'var(--muted)' }]}
                      of={most}
                    />
                  </button>
                </li>
              ))}
            </ul>
          )
        );
      }}
    </FactCard>
  );
}

/**
 * A tournament without an end date keeps its row and shows "Unknown date" instead of a relative
 * time. The rows stay in the order of the answer.
 */
function RecentTournamentsCard({ recent }: { recent: Asked<RecentDeckTournaments> }) {
  return (
    <FactCard title="Recent Tournaments" of={recent} failure="Couldn’t load recent tournaments.">
      {({ tournaments }) =>
        tournaments.length > 0 && (
          <ul className="qlmr-deck-tournaments">
            {tournaments.map(({ id, name, endedAt, participants }) => (
              <li key={id}>
                <strong>{name}</strong>
                <span>
                  {endedAt ? relativeTime(endedAt) : 'Unknown date'} · {countText(participants, 'player')}
                </span>
              </li>
            ))}
          </ul>
        )
      }
    </FactCard>
  );
}

interface MetaNotesCardProps {
  decks: Decks;
  /** Undefined if they failed to load. */
  formats: readonly FormatStatsRow[] | undefined;
}

/**
 * Unlike the other cards, this one doesn't test for empty rows. `metaInsights` gets the empty list
 * too, and its result decides which notes appear.
 */
function MetaNotesCard({ decks, formats }: MetaNotesCardProps) {
  return (
    <FactCard title="Meta Notes" of={decks} failure="Couldn’t load meta notes.">
      {(rows) => notesOf(metaInsights({ decks: rows, formats }))}
    </FactCard>
  );
}
