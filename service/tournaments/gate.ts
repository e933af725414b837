import { createMiddleware } from 'hono/factory';
import type { TournamentAction } from '#shared/permissions/action-labels';
import type { Account } from '../accounts/account';
import type { Ground } from '../core/family';
import { requireAction } from './rights';
import type { Tournament } from './tournament';
import { tournamentBook } from './tournament-book';

interface Passed {
  Variables: { account: Account; tournament: Tournament };
}

/** Middleware for the calls of a tournament's console. Use it after `member`. */
export function tournamentGate({ use }: Ground) {
  const { existing } = use(tournamentBook);

  return {
    /** Lets the request through if the player may do at least one of the actions in the tournament from the path. */
    allowed: (...anyOf: TournamentAction[]) =>
      createMiddleware<Passed>(async (c, next) => {
        const tournament = existing(c.req.param('id') ?? '');
        requireAction(tournament, c.var.account.player, ...anyOf);
        c.set('tournament', tournament);
        await next();
      }),
  };
}
