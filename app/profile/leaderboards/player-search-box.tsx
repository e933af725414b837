/*
 * Searches the players of a game while the user types and lists the matches under the field. The
 * typed text is trimmed, has to stay unchanged for a moment, and then forms the key of a request
 * whose answer fills the list. Whether the list is open is stored apart from the text, so closing
 * it keeps the text, and focusing the field brings the list back.
 */
import { useRef, useState } from 'react';
import { Link } from 'react-router';
import type { LeaderboardSearchResult } from '#shared/api/rankings';
import type { GameType } from '#shared/games/game-types';
import { RATING_LABEL } from '#shared/games/rating';
import { messageOf } from '../../core/api/answers';
import { isRefusal } from '../../core/api/call-service';
import { useAnswer } from '../../core/async/use-answer';
import { useQuietValue } from '../../core/async/use-quiet-value';
import { useEscape } from '../../core/dom/use-escape';
import { useOutside } from '../../core/dom/use-outside';
import { SearchField } from '../../core/kit/fields/search-field';
import { FailedState } from '../../core/kit/notices/failed-state';
import { LoadingLine } from '../../core/kit/notices/loading-line';
import { profilePath } from '../../players/profile-path';
import { searchRankedPlayers } from './leaderboard-client';
import { PlayerCell } from './players/player-cell';
import './player-search-box.css';

/**
 * Counted after trimming, so "a " is too short.
 */
const SHORTEST_SEARCH = 2;

async function findPlayers(game: GameType, name: string): Promise<readonly LeaderboardSearchResult[]> {
  try {
    return await searchRankedPlayers(game, name);
  } catch (error) {
    if (!isRefusal(error)) console.error('[PlayerSearch] search request failed:', messageOf(error));
    // Thrown again even when it was logged, because useAnswer needs the error to report hasFailed
    // and offer the retry. Refusals by the service skip only the log.
    throw error;
  }
}

/** Finds players of a game by name and links to their profiles. */
export function PlayerSearchBox({ game }: { game: GameType }) {
  const [text, setText] = useState('');
  const [isOpen, setOpen] = useState(false);
  const box = useRef<HTMLDivElement>(null);
  const wanted = text.trim();
  const quiet = useQuietValue(wanted);
  const isSearch = wanted.length >= SHORTEST_SEARCH;
  // A null key means no request. After "an" becomes "ann", quiet is still "an" for a moment, so
  // nothing is sent until both agree. The game is part of the key, so switching games searches
  // again.
  const { answer, hasFailed, retry } = useAnswer(
    isSearch && quiet === wanted ? `${game} ${wanted}` : null,
    () => findPlayers(game, wanted),
  );
  const close = () => setOpen(false);
  useOutside('mousedown', [box], close);
  // Covers leaving the box with the Tab key, which causes no mousedown.
  useOutside('focusin', [box], close);
  useEscape(isOpen && isSearch, close);

  return (
    <div className="qlmr-player-search" ref={box}>
      <SearchField
        label="Search players by name"
        placeholder="Search players by name..."
        value={text}
        onFocus={() => setOpen(true)}
        onChange={(next) => {
          setText(next);
          // Needed after Escape: the field still has the focus then, so onFocus won't open the
          // list again.
          setOpen(true);
        }}
      />
      {isOpen && isSearch && (
        <div className="qlmr-player-search__found">
          {hasFailed && <FailedState onRetry={retry}>Could not search for players.</FailedState>}
          {!answer && !hasFailed && <LoadingLine>Searching...</LoadingLine>}
          {answer?.length === 0 && <p>No players found.</p>}
          <ul>
            {answer?.map((player) => (
              <Found key={player.id} player={player} onLeave={() => setText('')} />
            ))}
          </ul>
        </div>
      )}
    </div>
  );
}

/**
 * Either link empties the search text through onLeave, which also hides the list. The tab is
 * appended with "&", so profilePath has to return a path that already has a query.
 */
function Found({ player, onLeave }: { player: LeaderboardSearchResult; onLeave: () => void }) {
  const { id, skillRating, localRating } = player;
  return (
    <li>
      <PlayerCell player={{ ...player, playerId: id }}>
        <small>
          <Link to={`${profilePath(id)}&tab=game-stats`} onClick={onLeave}>
            Stats
          </Link>{' '}
          <Link to={profilePath(id)} onClick={onLeave}>
            Profile
          </Link>
        </small>
      </PlayerCell>
      <span>
        {RATING_LABEL} {skillRating} · Local {localRating}
      </span>
    </li>
  );
}
