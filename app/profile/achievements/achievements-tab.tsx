/*
 * Loads the achievements of a player and shows them with totals, filters, search and sorting.
 * AchievementsTab gets the rows through useAnswer and loadRows, and chooses between the content,
 * the error and the loading line. The rows join the definitions with the player's progress.
 * Achievements keeps just the category, the query and the sort as state and derives the rest from
 * the rows on each render, so nothing has to be kept in step.
 */
import { type ReactNode, useDeferredValue, useState } from 'react';
import { AchievementDefinition, AchievementProgress } from '#shared/api/achievements';
import { localDayText } from '#shared/lib/dates';
import { groupDigits } from '#shared/lib/numbers';
import { list, nothing } from '#shared/lib/reading';
import {
  ACHIEVEMENT_CATEGORIES,
  ACHIEVEMENT_CATEGORY_LABELS,
  type AchievementCategory,
} from '#shared/profile/achievement-categories';
import {
  type AchievementRow,
  achievementRows,
  achievementTotals,
  featuredAchievements,
  groupAchievementsByCategory,
  searchAchievements,
  sortAchievements,
} from '#shared/profile/achievements';
import { callService, isRefusal, succeeds } from '../../core/api/call-service';
import { useAnswer } from '../../core/async/use-answer';
import { SparkleField } from '../../core/kit/banner/sparkle-field';
import { ChoiceChips } from '../../core/kit/choices/choice-chips';
import { SearchField } from '../../core/kit/fields/search-field';
import { Icon } from '../../core/kit/icons/icon';
import { SectionHeading } from '../../core/kit/layout/section-heading';
import { FailedState } from '../../core/kit/notices/failed-state';
import { LoadingLine } from '../../core/kit/notices/loading-line';
import { StatTile } from '../../core/kit/tiles/stat-tile';
import { WinRateBar } from '../../core/kit/tiles/win-rate-bar';
import './achievements-tab.css';

/**
 * The constant assertion keeps the values as literal types, from which AchievementSort is built.
 */
const ACHIEVEMENT_SORTS = [
  { value: 'progress', label: 'Progress' },
  { value: 'name', label: 'Name' },
  { value: 'recent', label: 'Recent' },
] as const;
/**
 * Resolves to 'progress', 'name' or 'recent'. An option added to the list above is accepted by the
 * state without a change here.
 */
type AchievementSort = (typeof ACHIEVEMENT_SORTS)[number]['value'];

/** More cards than fit into the window. */
const CARDS_AT_ONCE = 20;

/**
 * Players without achievements may have no record, so a refusal means an empty list. Server errors are still errors.
 */
function noneIfRefused(error: unknown): [] {
  // A refusal with status 404 gives an empty list, while one with status 500 is thrown again, as
  // is an error that is no refusal. The return type is the empty tuple, so the result fits the
  // definitions as well as the progress.
  if (isRefusal(error) && error.status < 500) return [];
  throw error;
}

/**
 * For the player's own profile, the check is awaited before anything is read. If it ran beside the
 * reads, the progress could still be the state from before the update. The signal is passed to
 * each request, so that one abort reaches them all.
 */
async function loadRows(playerId: string, isOwn: boolean, signal: AbortSignal): Promise<AchievementRow[]> {
  const path = `/api/achievements/${encodeURIComponent(playerId)}`;
  // The service only updates the achievements when this is called.
  if (isOwn) await succeeds(callService(`${path}/check`, nothing, { method: 'POST', signal }));
  // The two reads don't depend on each other and run in parallel. Each has its own catch, so a
  // refusal of one leaves the answer of the other in use. An error that noneIfRefused throws again
  // rejects the whole load, and no half-filled rows get out.
  const [definitions, progress] = await Promise.all([
    callService('/api/achievements/definitions', list(AchievementDefinition), { signal }).catch(
      noneIfRefused,
    ),
    callService(path, list(AchievementProgress), { signal }).catch(noneIfRefused),
  ]);
  return achievementRows(definitions, progress);
}

interface AchievementsTabProps {
  playerId: string;
  /**
   * Decides whether loadRows posts the check first. The cards look the same either way.
   */
  isOwn: boolean;
}

export function AchievementsTab({ playerId, isOwn }: AchievementsTabProps) {
  // The player id is the key of the answer. The loader also reads isOwn, which is not part of that
  // key.
  const {
    answer: rows,
    hasFailed,
    retry,
  } = useAnswer(playerId, (signal) => loadRows(playerId, isOwn, signal));
  // An empty array is truthy too, so a player without rows gets the full view with its "No
  // achievements match" line, not the loading line.
  if (rows) return <Achievements rows={rows} />;
  // Without the progress, all achievements would look locked.
  if (hasFailed) return <FailedState onRetry={retry}>Could not load the achievements.</FailedState>;
  return <LoadingLine>Loading achievements...</LoadingLine>;
}

/**
 * Expects rows that are fully loaded and doesn't change them.
 */
function Achievements({ rows }: { rows: readonly AchievementRow[] }) {
  // Null means all categories. A click on the chosen category sets null again, so each button also
  // works as its own reset.
  const [category, setCategory] = useState<AchievementCategory | null>(null);
  const [query, setQuery] = useState('');
  const [sort, setSort] = useState<AchievementSort>('progress');
  // Counted from all rows, not from the filtered ones, so the badge, the tiles and the bar stay
  // the same while the user searches.
  const { total, unlocked, locked, completionPct } = achievementTotals(rows);
  // Also grouped from all rows: the number on a category button ignores the search text. The
  // groups are indexed by each entry of ACHIEVEMENT_CATEGORIES below, so each category needs a
  // list, even an empty one.
  const byCategory = groupAchievementsByCategory(rows);
  const featured = featuredAchievements(rows);
  // Narrows by category, then by text, and sorts what is left. The length of the result drives the
  // deferred count below: with 60 matches the first render draws 20 cards and the deferred one all
  // 60. If a filter later cuts 60 to 5, the slice simply ends at 5.
  const shown = sortAchievements(searchAchievements(category ? byCategory[category] : rows, query), sort);
  // Render the cards below the window after the first paint.
  const drawn = useDeferredValue(shown.length, CARDS_AT_ONCE);
  return (
    <div className="qlmr-achievements">
      <SectionHeading
        level={2}
        eyebrow="THE LIBRARY"
        actions={
          <span className="qlmr-badge qlmr-badge--gold">
            {unlocked} / {total}
          </span>
        }
      >
        Achievements
      </SectionHeading>
      <WinRateBar percent={completionPct} color="var(--gold-edge)" />
      <div className="qlmr-statrow qlmr-statrow--short">
        <StatTile label="Total" value={total} />
        <StatTile label="Unlocked" value={unlocked} accent="gold" />
        <StatTile label="Locked" value={locked} />
        <StatTile label="Completion" value={`${completionPct}%`} accent="green" />
      </div>
      {featured.length > 0 && (
        <section>
          <h3>Featured</h3>
          <ul className="qlmr-achievements__featured">
            {featured.map(({ key, name, icon, completed }) => (
              <li key={key} className={completed ? 'qlmr-badge qlmr-badge--gold' : 'qlmr-badge'}>
                <Icon name={icon} /> {name}
              </li>
            ))}
          </ul>
        </section>
      )}
      <div className="qlmr-achievements__categories">
        <CategoryButton isChosen={category === null} onClick={() => setCategory(null)}>
          All ({total})
        </CategoryButton>
        {ACHIEVEMENT_CATEGORIES.map((one) => (
          <CategoryButton
            key={one}
            isChosen={category === one}
            onClick={() => setCategory(category === one ? null : one)}
          >
            {ACHIEVEMENT_CATEGORY_LABELS[one]} ({byCategory[one].length})
          </CategoryButton>
        ))}
      </div>
      <div className="qlmr-achievements__tools">
        <SearchField
          label="Search achievements"
          placeholder="Search achievements..."
          value={query}
          onChange={setQuery}
        />
        <ChoiceChips className="qlmr-low-line" options={ACHIEVEMENT_SORTS} value={sort} onChange={setSort} />
      </div>
      {shown.length > 0 ? (
        <ul className="qlmr-achievements__cards">
          {shown.slice(0, drawn).map((row) => (
            <AchievementCard key={row.key} row={row} />
          ))}
        </ul>
      ) : (
        <p className="qlmr-achievements__none">
          No achievements match. <SparkleField count={8} />
        </p>
      )}
    </div>
  );
}

interface CategoryButtonProps {
  isChosen: boolean;
  onClick: () => void;
  children: ReactNode;
}

/**
 * The pressed state is exposed through aria-pressed, so screen readers can tell which filter is
 * active.
 */
function CategoryButton({ isChosen, onClick, children }: CategoryButtonProps) {
  return (
    <button type="button" className="qlmr-btn qlmr-btn--sm" aria-pressed={isChosen} onClick={onClick}>
      {children}
    </button>
  );
}

/**
 * A completed card has the gold badge, the day and sparkles. Any other card shows how far the
 * player has come, as counts and as a bar.
 */
function AchievementCard({ row }: { row: AchievementRow }) {
  const { name, description, icon, completed, completedAt, progress, requirement, pct } = row;
  // False for an achievement that isn't completed, so no date is formatted for it. A completed one
  // without a day text just lacks the "Completed" line.
  const day = completed && localDayText(completedAt, 'short');
  return (
    <li className={completed ? 'qlmr-achievements__card is-done' : 'qlmr-achievements__card'}>
      <Icon name={icon} />
      <div>
        <p>
          <b>{name}</b>{' '}
          <span className={completed ? 'qlmr-badge qlmr-badge--gold' : 'qlmr-badge'}>
            {completed ? 'Unlocked' : 'Locked'}
          </span>
        </p>
        <p>{description}</p>
        {day && <small>Completed {day}</small>}
        {!completed && (
          <>
            <p className="qlmr-achievements__progress">
              <small>
                {groupDigits(progress)} / {groupDigits(requirement)}
              </small>
              <small>{pct}%</small>
            </p>
            <WinRateBar percent={pct} color="var(--cyan)" />
          </>
        )}
      </div>
      {completed && <SparkleField count={5} />}
    </li>
  );
}
