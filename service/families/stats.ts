import type { PlayerStatsSummary } from '#shared/api/stats';
import type { WinLossCounts } from '#shared/stats/win-rate';
import { sessions } from '../accounts/sessions';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { players } from '../players/players';

const NO_GAMES: WinLossCounts = { gamesPlayed: 0, wins: 0, losses: 0 };

export function stats({ http, use }: Ground) {
  const { cast, find } = use(players);
  const results = new Map([
    [cast.juniper, { gamesPlayed: 61, wins: 38, losses: 21 }],
    [cast.otto, { gamesPlayed: 140, wins: 83, losses: 57 }],
    [cast.pim, { gamesPlayed: 44, wins: 3, losses: 41 }],
  ]);

  http.get('/api/stats/:id', use(sessions).member, (c) => {
    const player = find(c.req.param('id'));
    if (!player) throw new Refusal(404, 'There is no such player.');
    return c.json<PlayerStatsSummary>({
      player: { eloRating: player.eloRating },
      combined: results.get(player) ?? NO_GAMES,
    });
  });
}
