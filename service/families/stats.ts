import type { PlayerStatsSummary } from '#shared/api/stats';
import { sessions } from '../accounts/sessions';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { players } from '../players/players';
import { results, totalOf } from '../players/results';

export function stats({ http, use }: Ground) {
  const { find } = use(players);
  const { resultsOf } = use(results);

  http.get('/api/stats/:id', use(sessions).member, (c) => {
    const player = find(c.req.param('id'));
    if (!player) throw new Refusal(404, 'There is no such player.');
    const surfaces = Object.values(resultsOf(player)).flatMap((game) => Object.values(game));
    return c.json<PlayerStatsSummary>({
      player: { eloRating: player.eloRating },
      combined: totalOf(surfaces),
    });
  });
}
