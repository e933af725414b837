/*
 * Follows the search in the matchmaking store from waiting to a found match and on to the lobby,
 * with one view for each stage. While searching, a pending match replaces the search facts with
 * the card to accept it, and the facts return if that match falls away. The time searched is
 * counted above these views, so it survives the switch. Each change of stage is also announced to
 * screen readers.
 */
import { type ReactNode, useEffect, useState } from 'react';
import { announce } from '#modules/kit/dom/announce';
import type { MatchFound } from '#shared/api/matchmaking';
import { formatOrDefault } from '#shared/formats/formats';
import { hasHeroes } from '#shared/games/has-heroes';
import { RATING_LABEL } from '#shared/games/rating';
import { twoDigits } from '#shared/lib/numbers';
import { withArticle } from '#shared/lib/texts';
import { GAME_NAMES } from '../../content/games/game-names';
import { onFirstClick } from '../../core/kit/buttons/first-click';
import { GameGlyph } from '../../core/kit/icons/game-glyph';
import { Icon } from '../../core/kit/icons/icon';
import { type PendingMatch, useMatchmakingStore } from '../quick-match/matchmaking-store';
import { useHeroNames } from '../roster/heroes';
import { MatchFoundCard, matchFoundText, QUEUE_LABELS } from './match-found-card';
import './queue.css';

const SEARCHING = 'Searching for opponent...';
const QUEUE_TONES = { RANKED: 'magenta', CASUAL: 'cyan', UNRANKED: 'gold' } as const;

/** The state of the search, shown while the player is in the queue. */
export function QueueStatusView({ selectedRoster }: { selectedRoster: readonly string[] }) {
  const gameType = useMatchmakingStore((store) => store.gameType);
  const format = useMatchmakingStore((store) => store.format);
  const status = useMatchmakingStore((store) => store.status);
  const matchResult = useMatchmakingStore((store) => store.matchResult);
  const pendingMatch = useMatchmakingStore((store) => store.pendingMatch);
  // Actions are read once from the store, as they don't need a subscription.
  const { leaveQueue } = useMatchmakingStore.getState();
  // Empty if the game has no format. The row or text part for it is then left out.
  const formatName = formatOrDefault(gameType, format)?.name ?? '';
  // Counted here and not in the view of the search, which is unmounted while a match is waiting to be accepted.
  const seconds = useSecondsSearched();
  // The result counts only in the 'matched' state, the same condition under which it is shown
  // below. What is announced therefore agrees with the screen.
  const news = queueNews(status === 'matched' ? matchResult : null, pendingMatch);
  // Depends on the text alone. The seconds re-render this component, and without the dependency
  // the same news would be announced each time.
  useEffect(() => announce(news), [news]);

  // Checked before the pending match, so an agreed match wins over a card that still waits for an
  // answer.
  if (status === 'matched' && matchResult) {
    const { displayName, skillRating } = matchResult.opponent;
    return (
      <section className="qlmr-queue">
        <Icon name="check" width="3rem" height="3rem" />
        <span className="qlmr-badge qlmr-badge--green">Match Found!</span>
        <div className="qlmr-queue__side">
          <strong>{displayName}</strong>
          <span>
            {RATING_LABEL} {skillRating}
          </span>
        </div>
        <p className="qlmr-queue__pulse">Joining lobby...</p>
      </section>
    );
  }
  // Any other state, such as 'cancelled', shows nothing, and so does 'matched' without a result.
  if (status !== 'searching') return null;
  if (!pendingMatch) return <Searching {...{ selectedRoster, formatName, seconds }} />;
  // For UNRANKED this gives "Looking for an unranked match", followed by the game and the format
  // if there is one.
  const wanted = `Looking for ${withArticle(QUEUE_LABELS[pendingMatch.queueType].toLowerCase())} match`;
  return (
    <section className="qlmr-queue">
      <MatchFoundCard pending={pendingMatch} {...{ selectedRoster, formatName }} />
      <div className="qlmr-queue__bar">
        <p>
          <strong>{SEARCHING}</strong>
          <br />
          {[wanted, GAME_NAMES[gameType], formatName].filter(Boolean).join(' • ')}
        </p>
        <button type="button" className="qlmr-btn qlmr-btn--ghost" onClick={leaveQueue}>
          Cancel Queue
        </button>
      </div>
    </section>
  );
}

/** The announcement for screen readers. It matters because there are only a few seconds to accept a match. */
function queueNews(found: MatchFound | null, pending: PendingMatch | null): string {
  // Has the same priority as the views: first the agreed match, then the pending one, then the
  // search.
  if (found) return `Match Found! ${found.opponent.displayName}. Joining lobby...`;
  return pending ? `Match Found! ${matchFoundText(pending)} Both players must accept.` : SEARCHING;
}

/**
 * Counts from the mount of the calling component, so unmounting it starts the count again at 0.
 */
function useSecondsSearched(): number {
  const [seconds, setSeconds] = useState(0);
  useEffect(() => {
    // The updater gets the latest count. The effect runs once, so a count read directly from its
    // closure would stay 0 and the display would stop at 1.
    const timer = setInterval(() => setSeconds((before) => before + 1), 1000);
    return () => clearInterval(timer);
  }, []);
  return seconds;
}

interface SearchingProps {
  selectedRoster: readonly string[];
  formatName: string;
  seconds: number;
}

/**
 * Subscribes to the whole store, because it shows many of its fields.
 */
function Searching({ selectedRoster, formatName, seconds }: SearchingProps) {
  const store = useMatchmakingStore();
  const heroNames = useHeroNames();
  const { gameType, queueType, queueNotice, skillRatingRange, queuePosition, estimatedWaitSec, leaveQueue } =
    store;
  // The queue type can be null in the store, but the badge and its tone need a key.
  const queue = queueType ?? 'UNRANKED';
  // False for games without heroes and '' for an empty roster. Either value drops the row.
  const roster = hasHeroes(gameType) && selectedRoster.map((slug) => heroNames.get(slug) ?? slug).join(', ');
  // Rows with a falsy value are skipped when rendered, so optional facts need no conditions of
  // their own. The wait is compared with null for this reason: 0 becomes '~0s' and is shown, while
  // an unknown wait becomes '' and disappears.
  const rows: [label: string, value: ReactNode][] = [
    [
      'Game',
      <span key="game" className="qlmr-queue__game">
        <GameGlyph gameType={gameType} layout="row" name="none" /> {GAME_NAMES[gameType]}
      </span>,
    ],
    ['Format', formatName],
    [
      'Queue',
      <span key="queue" className={`qlmr-badge qlmr-badge--${QUEUE_TONES[queue]}`}>
        {QUEUE_LABELS[queue]}
      </span>,
    ],
    ['Roster', roster],
    [`${RATING_LABEL} Range`, `±${skillRatingRange}`],
    ['Position', `#${queuePosition}`],
    ['Est. Wait', estimatedWaitSec === null ? '' : `~${estimatedWaitSec}s`],
  ];
  // 75 seconds are shown as 1:15, with 1 full minute and a remainder of 15. The minutes aren't
  // capped, so an hour reads 60:00.
  return (
    <section className="qlmr-queue">
      <span className="qlmr-queue__time" role="timer">
        {Math.floor(seconds / 60)}:{twoDigits(seconds % 60)}
      </span>
      <h2>{SEARCHING}</h2>
      <p role="status">{queueNotice}</p>
      <dl className="qlmr-queue__facts">
        {rows.map(
          ([label, value]) =>
            value && (
              <div key={label}>
                <dt>{label}</dt>
                <dd>{value}</dd>
              </div>
            ),
        )}
      </dl>
      <button type="button" className="qlmr-btn qlmr-btn--lg" onClick={onFirstClick(leaveQueue)}>
        Cancel Search
      </button>
    </section>
  );
}
