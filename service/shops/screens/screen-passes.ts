/*
 * Works out what state a pass is in, and serves the routes with which players see their passes,
 * answer them and write on the screens. The status comes from passStatus, which combines the
 * stored answer with the clock, and the other checks build on it. What a pass puts on a screen is
 * also remembered in its `shown`, as the same object, so that ending the pass removes just that.
 * Passes are found by going through the screens of the shops, as players hold no list of their
 * own.
 */
import type { PlayerRecord } from '#shared/api/players';
import type {
  PassErrorCode,
  PassStatus,
  ScreenPass,
  ScreenPassesAnswer,
  ScreenPowers,
} from '#shared/api/screen-passes';
import type { ScreenMessageAnswer } from '#shared/api/screens';
import { bans } from '../../accounts/bans';
import { sessions } from '../../accounts/sessions';
import { clock } from '../../core/clock';
import type { Ground } from '../../core/family';
import { Refusal } from '../../core/refusal';
import { bodyFields } from '../../core/request-body';
import { tournamentBook } from '../../tournaments/tournament-book';
import type { Pass, Screen } from '../shop';
import { shopBook } from '../shop-book';
import { readMessage } from './read-message';
import { currentMessage } from './screen';

/**
 * The states that can still lead to control of the screen. The holder's list shows just these, and
 * they are what counts towards a screen's limit of passes.
 */
const CURRENT: readonly PassStatus[] = ['pending', 'scheduled', 'active'];

/** True if the pass is active or can still become so. */
export function isCurrentPass(pass: Pass, now: Date): boolean {
  return CURRENT.includes(passStatus(pass, now));
}

function refuse(status: 404 | 409, code: PassErrorCode): never {
  throw new Refusal(status, code);
}

/**
 * The order of the checks matters. A declined or revoked pass keeps that status after its end, and
 * an unanswered one becomes 'ended' at its end, so it can't be accepted late. An accepted pass
 * from 14:00 to 16:00 is scheduled at 13:59, active from 14:00 and ended at 16:00 sharp.
 */
export function passStatus({ answer, startsAt, endsAt }: Pass, now: Date): PassStatus {
  if (answer === 'declined' || answer === 'revoked') return answer;
  if (endsAt <= now) return 'ended';
  if (answer === 'pending') return 'pending';
  return startsAt > now ? 'scheduled' : 'active';
}

/** The player's active pass for this screen that includes the given power. */
export function passFor(screen: Screen, player: PlayerRecord, power: keyof ScreenPowers, now: Date) {
  // Holders are compared by identity, so the player must be the very record that the pass was
  // given to.
  return screen.passes.find(
    (pass) => pass.holder === player && pass.powers[power] && passStatus(pass, now) === 'active',
  );
}

/** Restores what the screen showed before the holder of the pass put a tournament on it. */
export function endTakeover(screen: Screen, { shown: { takeover, replaced = null } }: Pass): void {
  // If something else has replaced the takeover of this pass, it stays. If the screen had no
  // takeover before, `replaced` falls back to null and the screen returns to its own design.
  if (takeover && screen.takeover === takeover) screen.takeover = replaced;
}

/** Calls with which players use their passes for screens. */
export function screenPasses({ http, use }: Ground) {
  const { now } = use(clock);
  const { member } = use(sessions);
  const { spoken } = use(bans);
  const { shops } = use(shopBook);
  const { find: findTournament } = use(tournamentBook);

  const passesOf = (player: PlayerRecord) =>
    shops
      .flatMap(({ screens }) => screens)
      .flatMap((screen) => screen.passes.map((pass) => ({ screen, pass })))
      .filter(({ pass }) => pass.holder === player);

  function existing(player: PlayerRecord, id: string) {
    // A pass of another player gives the same 404 as an id that doesn't exist.
    return passesOf(player).find(({ pass }) => pass.id === id) ?? refuse(404, 'not_found');
  }

  http.get('/api/me/screen-passes', member, (c) => {
    const passes = passesOf(c.var.account.player).map(({ screen, pass }): ScreenPass => {
      const { id, startsAt, endsAt, powers, tournamentId } = pass;
      const status = passStatus(pass, now());
      const tournament = tournamentId ? findTournament(tournamentId) : null;
      const message = currentMessage(screen, now());
      return {
        id,
        screenId: screen.id,
        screenName: screen.name,
        shopName: screen.shop.name,
        startsAt: startsAt.toISOString(),
        endsAt: endsAt.toISOString(),
        status,
        tournamentId,
        ...(tournament && { tournamentName: tournament.name }),
        ...(message && { message: message.text }),
        ...(screen.takeover && { shownTournamentId: screen.takeover.tournamentId }),
        powers,
        viewerCan: {
          accept: status === 'pending',
          decline: status === 'pending',
          takeover: status === 'active' && powers.takeover,
          message: status === 'active' && powers.message,
        },
      };
    });
    // Filters by the status computed above and not by a new one, so the listed passes match the
    // statuses that they carry.
    return c.json<ScreenPassesAnswer>({ passes: passes.filter(({ status }) => CURRENT.includes(status)) });
  });

  // Registers one route for each pair. `as const` keeps the answers as literal types, which the
  // assignment to pass.answer needs.
  for (const [path, answer] of [
    ['accept', 'accepted'],
    ['decline', 'declined'],
  ] as const) {
    http.post(`/api/me/screen-passes/:id/${path}`, member, (c) => {
      const { pass } = existing(c.var.account.player, c.req.param('id'));
      // A pass is answered once: after accepting, its status is scheduled or active, and a later
      // decline gets 409.
      if (passStatus(pass, now()) !== 'pending') refuse(409, 'pass_not_pending');
      pass.answer = answer;
      return c.body(null, 204);
    });
  }

  /** The screen, for a player whose pass allows messages. Refuses while a message of the shop's staff is shown. */
  function screenToWriteOn(player: PlayerRecord, id: string) {
    const { screen, pass } = existing(player, id);
    if (passFor(screen, player, 'message', now()) === undefined) {
      throw new Refusal(403, 'You do not have control of this screen now.');
    }
    const message = currentMessage(screen, now());
    // A message written through a pass, even another player's, may be replaced.
    if (message && !message.viaPass) refuse(409, 'staff_message');
    return { screen, pass };
  }

  http.put('/api/me/screen-passes/:id/message', member, async (c) => {
    const { player } = c.var.account;
    const fields = await bodyFields(c);
    // Just the text is kept from the result, but an expiry in the body is still checked and can
    // cause a refusal. This runs before the pass is looked up, so a bad text gives 400 even to a
    // player without control.
    const { text } = readMessage({ ...fields, text: spoken(player, fields.text) }, now());
    const { screen, pass } = screenToWriteOn(player, c.req.param('id'));
    // The message expires with the pass.
    const message = { text, expiresAt: pass.endsAt.toISOString(), viaPass: true };
    // The screen and the pass must hold the same object, because revoking compares them by
    // identity. With a copy the message would stay on the screen.
    screen.message = message;
    pass.shown.message = message;
    return c.json<ScreenMessageAnswer>({ message });
  });

  http.delete('/api/me/screen-passes/:id/message', member, (c) => {
    // Goes through the same checks as writing, so a holder can't clear a message of the staff
    // either.
    screenToWriteOn(c.var.account.player, c.req.param('id')).screen.message = null;
    return c.body(null, 204);
  });
}
