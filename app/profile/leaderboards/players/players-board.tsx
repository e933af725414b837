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

/** The players of a game, by where they play. */
export function PlayersBoard(props: PlayersBoardProps) {
  const { game, scope, format } = props.place;
  if (scope === 'tournament') return <TournamentBoard game={game} />;
  return scope === 'ranked' ? (
    <RankedBoard key={`${game} ${format}`} {...props} />
  ) : (
    <InPersonBoard game={game} />
  );
}

const useMyId = () => useAuthStore((store) => store.playerId);

function RankedBoard({ place, go, onOpenDeck }: PlayersBoardProps) {
  const { game, page, format } = place;
  const myId = useMyId();
  // The last page stays until the next one comes, so that the pager doesn't jump from under the pointer.
  const board = useAnswer(String(page), () => fetchRankedPage(game, page, format), { keepsLast: true });
  // It isn't the one that was asked for, though.
  const answer = board.hasFailed ? null : board.answer;

  const isEmpty = answer?.rows.length === 0;
  const lastPage = Math.max(1, Math.ceil((answer?.total ?? 0) / LEADERBOARD_PAGE_SIZE));
  // Its players may have moved up or gone since it was offered.
  const goBack = useEffectEvent(() => go({ ...place, page: lastPage }));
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
