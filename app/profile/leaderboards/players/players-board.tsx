/*
 * Picks the board for the selected scope, fetches its rows and hands them to the matching table.
 * The tournament and in-person boards load one list per game, while the ranked board loads page by
 * page. The ranked page number lives in `place`, so turning a page calls `go`, and the new `place`
 * then leads to the next fetch.
 */
import { useEffect, useEffectEvent } from 'react';
import { findFormat } from '#shared/formats/formats';
import type { GameType } from '#shared/games/game-types';
import { LEADERBOARD_PAGE_SIZE } from '#shared/stats/leaderboard';
import { useAnswer } from '../../../core/async/use-answer';
import { useAuthStore } from '../../../core/session/auth-store';
import { BOARD_FAILURE, Loaded } from '../kit/loaded';
import { fetchInPersonBoard, fetchRankedPage, fetchTournamentBoard } from '../leaderboard-client';
import type { Place } from '../place';
import { InPersonLeaderboardTable } from './in-person-leaderboard-table';
import { LeaderboardPager } from './leaderboard-pager';
import { RankedPlayersTable } from './ranked-players-table';
import { RatingDistribution } from './rating-distribution';
import { TournamentLeaderboardTable } from './tournament-leaderboard-table';

interface PlayersBoardProps {
  place: Place;
  go: (place: Place) => void;
  onOpenDeck: (key: string) => void;
}

/** The board of players for the selected scope. */
export function PlayersBoard(props: PlayersBoardProps) {
  const { game, scope, format } = props.place;
  if (scope === 'tournament') return <TournamentBoard game={game} />;
  // The key remounts the ranked board when the game or the format changes. Without it, the kept
  // answer of one game could stay visible under another, because the request inside is keyed by
  // the page alone. The page must stay out of this key, or there would be no previous page to
  // keep.
  return scope === 'ranked' ? (
    <RankedBoard key={`${game} ${format}`} {...props} />
  ) : (
    <InPersonBoard game={game} />
  );
}

/**
 * Null or the player's own id, which the tables compare with each row to mark it.
 */
const useMyId = () => useAuthStore((store) => store.playerId);

function RankedBoard({ place, go, onOpenDeck }: PlayersBoardProps) {
  const { game, page, format } = place;
  const myId = useMyId();
  // Keep the previous page until the next one is loaded, so that the pager doesn't move.
  const board = useAnswer(String(page), () => fetchRankedPage(game, page, format), { keepsLast: true });
  // If the next page failed to load, don't show the previous one in its place.
  const answer = board.hasFailed ? null : board.answer;

  // False while there is no answer, because `undefined` isn't 0. Loading or a failure therefore
  // never triggers the jump below.
  const isEmpty = answer?.rows.length === 0;
  // An unknown total counts as 0 and gives page 1. If a page held 50 players and 100 were left, an
  // empty page 3 would lead to page 2.
  const lastPage = Math.max(1, Math.ceil((answer?.total ?? 0) / LEADERBOARD_PAGE_SIZE));
  // The page has become empty since the pager was rendered. Go to the new last page.
  const goBack = useEffectEvent(() => go({ ...place, page: lastPage }));
  // Moves only backwards, so an empty first page stays where it is and shows its notice. After the
  // jump `lastPage` equals `page`, which ends the effect even while the old empty answer is still
  // kept. `goBack` reads the current `place` and `go`, so neither belongs in the dependencies.
  useEffect(() => {
    if (isEmpty && lastPage < page) goBack();
  }, [isEmpty, lastPage, page]);

  return (
    <>
      <p>Ranked reflects online webcam matches.</p>
      <Loaded of={{ ...board, answer }} failure={BOARD_FAILURE}>
        {({ rows, total }) => (
          <>
            <RatingDistribution rows={rows} />
            <RankedPlayersTable
              {...{ game, rows, myId, onOpenDeck }}
              format={findFormat(game, format || undefined)}
            />
            <LeaderboardPager
              page={page}
              total={total}
              shown={rows.length}
              onChange={(next) => go({ ...place, page: next })}
            />
          </>
        )}
      </Loaded>
    </>
  );
}

function TournamentBoard({ game }: { game: GameType }) {
  const myId = useMyId();
  // The game is the only input of this request, so it serves as the key.
  const board = useAnswer(game, () => fetchTournamentBoard(game));
  return (
    <Loaded of={board} failure={BOARD_FAILURE}>
      {(rows) => <TournamentLeaderboardTable rows={rows} myId={myId} />}
    </Loaded>
  );
}

function InPersonBoard({ game }: { game: GameType }) {
  const myId = useMyId();
  const board = useAnswer(game, () => fetchInPersonBoard(game));
  return (
    <Loaded of={board} failure={BOARD_FAILURE}>
      {(rows) => <InPersonLeaderboardTable game={game} rows={rows} myId={myId} />}
    </Loaded>
  );
}
