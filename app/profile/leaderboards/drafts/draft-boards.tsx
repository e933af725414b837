import type { GameType } from '#shared/games/game-types';
import { useAnswer } from '../../../core/async/use-answer';
import { BOARD_FAILURE, Loaded } from '../kit/loaded';
import { fetchBanStats, fetchDraftStats, fetchHeroStats } from '../leaderboard-client';
import { BanStatsView } from './ban-stats-view';
import { DraftStatsView } from './draft-stats-view';

/** If the heroes fail to load, the drafts are shown without win rates. */
export function DraftsBoard() {
  const drafts = useAnswer('drafts', fetchDraftStats);
  const heroes = useAnswer('heroes', () => fetchHeroStats());
  return (
    <Loaded of={drafts} failure={BOARD_FAILURE}>
      {(stats) => <DraftStatsView stats={stats} heroes={heroes.answer?.characters ?? []} />}
    </Loaded>
  );
}

/** If the number of drafts fails to load, the bans are shown without rates. */
export function BansBoard({ game }: { game: GameType }) {
  const bans = useAnswer(game, () => fetchBanStats(game));
  const drafts = useAnswer('drafts', fetchDraftStats);
  return (
    <Loaded of={bans} failure={BOARD_FAILURE}>
      {(stats) => <BanStatsView stats={stats} totalDrafts={drafts.answer?.totalDrafts ?? null} />}
    </Loaded>
  );
}
