/*
 * Answers, behind the `member` check, with a player's Elo rating and one total over all of that
 * player's results.
 */
import type { PlayerStatsSummary } from '#shared/api/stats';
import { sessions } from '../accounts/sessions';
import type { Ground } from '../core/family';
import { players } from '../players/players';
import { results, totalOf } from '../players/results';

export function stats({ http, use }: Ground) {
  const { existing } = use(players);
  const { resultsOf } = use(results);

  http.get('/api/stats/:id', use(sessions).member, (c) => {
    const player = existing(c.req.param('id'));
    // Flattens two levels, the games and then the entries within each game, so that one total
    // covers them all.
    const surfaces = Object.values(resultsOf(player)).flatMap((game) => Object.values(game));
    return c.json<PlayerStatsSummary>({
      player: { eloRating: player.eloRating },
      combined: totalOf(surfaces),
    });
  });
}
