/*
 * Serves the routes with which a shop's staff list, give and revoke the passes for one screen. A
 * route gets the screen through screenFor with the signed-in player's id and works directly on its
 * passes array, the same array that the holder's routes in screen-passes.ts read. A new pass
 * starts as pending and waits for the holder's answer. Its status isn't stored but computed from
 * that answer and the clock, so a pass ends without a write. Revoking also takes off the screen
 * what the holder put there.
 */
import { randomUUID } from 'node:crypto';
import {
  type GivenPassesAnswer,
  type GrantErrorCode,
  PassGrant,
  type ScreenPassRow,
} from '#shared/api/screen-passes';
import { MAX_PASS_DAYS, MAX_PASSES_PER_SCREEN, PASS_START_GRACE_MINUTES } from '#shared/displays/pass-limits';
import { DAY_MS, epochMsOrNull, MINUTE_MS } from '#shared/lib/dates';
import { accounts } from '../../accounts/accounts';
import { sessions } from '../../accounts/sessions';
import { clock } from '../../core/clock';
import type { Ground } from '../../core/family';
import { Refusal } from '../../core/refusal';
import { readBody } from '../../core/request-body';
import { players } from '../../players/players';
import { isClosed } from '../../tournaments/tournament';
import { tournamentBook } from '../../tournaments/tournament-book';
import { memberOf, type Pass, type Screen } from '../shop';
import { shopBook } from '../shop-book';
import { endTakeover, isCurrentPass, passStatus } from './screen-passes';

/**
 * The return type `never` lets this stand to the right of `??` below, so the looked-up player or
 * tournament is known to exist afterwards.
 */
function refuse(status: 400 | 404 | 409, code: GrantErrorCode): never {
  throw new Refusal(status, code);
}

/** Passes, with which a shop lets players control one of its screens for a limited time. */
export function givenPasses({ http, use }: Ground) {
  const { now } = use(clock);
  const { member } = use(sessions);
  const { byId } = use(accounts);
  const { all } = use(players);
  const { screenFor } = use(shopBook);
  const { find: findTournament } = use(tournamentBook);
  const PASSES = '/api/shops/:id/screens/:screen/passes';

  function recordOf(pass: Pass): ScreenPassRow {
    const { id, holder, startsAt, endsAt, powers, tournamentId } = pass;
    // Null if the pass isn't tied to a tournament. Spreading null below adds no key, so the row
    // then has no tournamentName.
    const tournament = tournamentId ? findTournament(tournamentId) : null;
    return {
      id,
      grantee: { displayName: holder.displayName, avatarUrl: holder.avatarUrl },
      status: passStatus(pass, now()),
      startsAt: startsAt.toISOString(),
      endsAt: endsAt.toISOString(),
      powers,
      tournamentId,
      ...(tournament && { tournamentName: tournament.name }),
      viewerCan: { revoke: isCurrentPass(pass, now()) },
    };
  }

  http.get(PASSES, member, (c) => {
    const { passes } = screenFor(c.req.param('id'), c.var.account.player.id, c.req.param('screen'));
    // New passes are pushed at the end, so reversing puts the latest given first in the history.
    // The reversal works on the array made by filter and map and leaves the stored order alone.
    return c.json<GivenPassesAnswer>({
      passes: passes.filter((pass) => isCurrentPass(pass, now())).map(recordOf),
      history: passes
        .filter((pass) => !isCurrentPass(pass, now()))
        .map(recordOf)
        .reverse(),
    });
  });

  function readWindow({ startsAt, endsAt }: PassGrant): Pick<Pass, 'startsAt' | 'endsAt'> {
    const [start, end] = [epochMsOrNull(startsAt), epochMsOrNull(endsAt)];
    if (start === null || end === null) throw new Refusal(400, 'Set both a start and an end.');
    if (end <= start) throw new Refusal(400, 'The end must be after the start.');
    // Twice the client's own tolerance, as the client's clock may also be slow.
    if (start < now().getTime() - 2 * PASS_START_GRACE_MINUTES * MINUTE_MS) {
      throw new Refusal(400, 'The start cannot be in the past.');
    }
    // A window of exactly the maximum is still allowed. With a limit of 14 days, 336 hours pass
    // and one millisecond more is refused.
    if (end - start > MAX_PASS_DAYS * DAY_MS) {
      throw new Refusal(400, `A pass can last at most ${MAX_PASS_DAYS} days.`);
    }
    return { startsAt: new Date(start), endsAt: new Date(end) };
  }

  // Returns the player who will hold the pass. The first check that fails decides the error code,
  // so givers who are staff themselves get cannot_grant_self and not grantee_is_staff.
  function requireGrantable({ granteeId, tournamentId }: PassGrant, { shop }: Screen, giver: string) {
    if (granteeId === giver) refuse(400, 'cannot_grant_self');
    const player = all().find(({ id }) => id === granteeId) ?? refuse(404, 'player_not_found');
    if (memberOf(shop, granteeId)) refuse(409, 'grantee_is_staff');
    // Sample players have no account, but can still receive a pass.
    if (byId(granteeId)?.emailVerified === false) refuse(409, 'grantee_not_verified');
    if (tournamentId) {
      const tournament = findTournament(tournamentId) ?? refuse(404, 'tournament_not_found');
      if (isClosed(tournament)) refuse(409, 'tournament_ended');
    }
    return player;
  }

  http.post(PASSES, member, async (c) => {
    const grant = await readBody(c, PassGrant);
    const { player } = c.var.account;
    const screen = screenFor(c.req.param('id'), player.id, c.req.param('screen'));
    const { powers, tournamentId = null } = grant;
    if (!powers.takeover && !powers.message) throw new Refusal(400, 'Tick at least one thing they can do.');
    const holder = requireGrantable(grant, screen, player.id);
    const window = readWindow(grant);
    // Pending and scheduled passes take up a place just as active ones do, while ended, declined
    // and revoked ones free it. Nothing awaits between this count and the push, so two requests at
    // once can't both take the last place.
    if (screen.passes.filter((pass) => isCurrentPass(pass, now())).length >= MAX_PASSES_PER_SCREEN) {
      refuse(409, 'pass_cap_reached');
    }
    // The holder is the player record itself and not a copy, because passFor and passesOf compare
    // holders by identity.
    const pass: Pass = {
      id: randomUUID(),
      holder,
      ...window,
      powers,
      tournamentId,
      answer: 'pending',
      shown: {},
    };
    screen.passes.push(pass);
    return c.json<ScreenPassRow>(recordOf(pass), 201);
  });

  http.delete(`${PASSES}/:pass`, member, (c) => {
    const screen = screenFor(c.req.param('id'), c.var.account.player.id, c.req.param('screen'));
    const pass = screen.passes.find(({ id }) => id === c.req.param('pass'));
    // An ended, declined or already revoked pass is answered like an unknown one, so revoking
    // twice gives 404 the second time.
    if (!pass || !isCurrentPass(pass, now())) throw new Refusal(404, 'This pass is no longer there.');
    // The pass stays in the array and from now on is listed in the history.
    pass.answer = 'revoked';
    // Compares objects, not texts: a message that staff have written since then stays. For a pass
    // that has shown no message the right side is undefined, which a null message doesn't equal.
    if (screen.message === pass.shown.message) screen.message = null;
    endTakeover(screen, pass);
    return c.body(null, 204);
  });
}
