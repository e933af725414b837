/*
 * Brings players and teams into a tournament, either onto a seat or onto its waiting list. Players
 * sign up for themselves or are entered by an organizer, teams are entered by organizers only, and
 * guests come in by name through `signUpByName`. These ways check first that the list or link is
 * open and that the name is free, then build the entrants and normally leave the choice between
 * seat and list to `seat`. Promotion later moves somebody from the list to a seat and settles the
 * payment then. Checks throw a `Refusal` before the tournament is changed.
 */
import type { PromoteAnswer, SignUpAnswer } from '#shared/api/tournament-calls';
import { isOneOf, isRecord, type UnknownRecord } from '#shared/lib/records';
import { cutText, textOf } from '#shared/lib/texts';
import { sessions } from '../accounts/sessions';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { bodyFields } from '../core/request-body';
import { refuseErasedName } from '../players/erased-players';
import { tournamentGate } from './gate';
import { newEntrant } from './new-tournament';
import { paidEntries } from './paid-entries';
import { hasRoom, requireNewcomer, requireOpenLink, requireOpenList, takeSeat } from './player-list';
import { requireAction } from './rights';
import { readRoster } from './rosters';
import { type Entrant, isTeamEvent, type Tournament, type Waiting } from './tournament';
import { tournamentBook } from './tournament-book';

/**
 * Applies to team names too.
 */
export const PLAYER_NAME_MAX = 60;
const EMAIL_MAX = 200;
/** The payment methods at the organizers' desk: cash, or a complimentary seat. */
const DESK_METHODS = ['cash', 'comp'] as const;

export function readPlayerName(value: unknown): string {
  // Trimming comes before cutting, so that leading spaces don't use up the length. The check for
  // erased names gets the cut name, which is the one that will be stored.
  const name = cutText(textOf(value).trim(), PLAYER_NAME_MAX);
  if (!name) throw new Refusal(400, 'Name required');
  refuseErasedName(name);
  return name;
}

/**
 * Only trims and cuts: the form of the address isn't checked, and an empty one is accepted.
 */
export const readEmail = (value: unknown) => cutText(textOf(value).trim(), EMAIL_MAX);

/** Sign-ups of players and teams. */
export function signUps({ http, use }: Ground) {
  const { member } = use(sessions);
  const { allowed } = use(tournamentGate);
  const { existing } = use(tournamentBook);
  const { enter } = use(paidEntries);

  /** Gives a seat or, when there is none, a place on the waiting list, where nothing has to be paid yet. */
  function seat(tournament: Tournament, waiting: Waiting, method: 'online' | 'cash' | 'comp'): SignUpAnswer {
    // A team asks for room for both members at once, so the two are seated together or wait
    // together.
    const waitlisted = !hasRoom(tournament, waiting.members.length);
    if (waitlisted) {
      // The payment method isn't kept with the entry; the promote route reads it again.
      tournament.waitlist.push(waiting);
    } else {
      takeSeat(tournament, waiting);
      enter(tournament, waiting.members, method);
    }
    return { id: waiting.id, waitlisted };
  }

  // A valid desk method is taken even if there is no entry fee. Without a valid one, a free
  // tournament falls back to 'comp', and one with a fee refuses: 'online' with a fee of 500 cents
  // gives a 400.
  function deskMethod({ entryFeeCents }: Tournament, payment: unknown): 'cash' | 'comp' {
    if (isOneOf(DESK_METHODS, payment)) return payment;
    if (entryFeeCents === null) return 'comp';
    throw new Refusal(400, 'payment_method_required');
  }

  // Only builds the entrant; the caller still has to seat it. No `player` is set, so a walk-in
  // isn't tied to an account, which matters when a waiting walk-in is promoted with an entry fee.
  function walkIn(tournament: Tournament, fields: UnknownRecord): Entrant {
    const name = readPlayerName(fields.name);
    requireNewcomer(tournament, name);
    return newEntrant({
      name,
      isWalkIn: true,
      // Players who sign up at the desk are present.
      isCheckedIn: tournament.checkIn !== 'unused',
      roster: readRoster(tournament, fields.roster),
      contactEmail: readEmail(fields.contactEmail),
    });
  }

  /** With `walkIn` an organizer enters somebody else; otherwise the player signs up for themselves. */
  http.post('/api/tournament/tournaments/:id/players', member, async (c) => {
    const fields = await bodyFields(c);
    const { player } = c.var.account;
    // Members need no permission to sign themselves up, so this route has no `allowed` and looks
    // up the tournament itself. Only a walk-in requires 'player.edit', and only the exact value
    // true counts as one.
    const tournament = existing(c.req.param('id'));
    if (fields.walkIn === true) requireAction(tournament, player, 'player.edit');
    requireOpenList(tournament, fields.walkIn === true);
    if (isTeamEvent(tournament)) throw new Refusal(409, 'Only teams of two can sign up.');
    if (fields.walkIn === true) {
      const method = deskMethod(tournament, fields.payment);
      const entrant = walkIn(tournament, fields);
      const { id, name } = entrant;
      return c.json<SignUpAnswer>(seat(tournament, { id, name, members: [entrant] }, method), 201);
    }
    // The name comes from the account; a name in the body is ignored here.
    const { displayName: name } = player;
    requireNewcomer(tournament, name, player);
    const entrant = newEntrant({
      name,
      player,
      roster: readRoster(tournament, fields.roster),
      isApproved: !tournament.requireApproval,
    });
    return c.json<SignUpAnswer>(
      seat(tournament, { id: entrant.id, name, members: [entrant] }, 'online'),
      201,
    );
  });

  http.post('/api/tournament/tournaments/:id/teams', member, allowed('player.edit'), async (c) => {
    const { name, members, payment, contactEmail } = await bodyFields(c);
    const { tournament } = c.var;
    requireOpenList(tournament, true);
    if (!isTeamEvent(tournament)) throw new Refusal(409, 'Players sign up one by one here.');
    // Entries that aren't records are dropped before counting, so a list of two records and a null
    // still passes as two members.
    const told = Array.isArray(members) ? members.filter(isRecord) : [];
    if (told.length !== 2) throw new Refusal(400, 'Both members and their heroes are required');
    const method = deskMethod(tournament, payment);
    const team = told.map(({ name: own, hero }, index) =>
      // The form has a single e-mail address for both players; the first one gets it.
      walkIn(tournament, { name: own, roster: [hero], contactEmail: index === 0 ? contactEmail : '' }),
    );
    // Neither member is in the tournament yet when `walkIn` checks the names, so that check can't
    // notice that they are the same. Case is ignored: 'Ana' and 'ana' are refused.
    if (team[0]?.name.toLowerCase() === team[1]?.name.toLowerCase()) {
      throw new Refusal(400, 'Two players of a team need two names.');
    }
    // A blank team name is replaced by those of the members, such as 'Ana & Ben'.
    const teamName = cutText(textOf(name).trim(), PLAYER_NAME_MAX) || team.map((one) => one.name).join(' & ');
    // A team gets an id of its own, whereas a single player waits under the id of the entrant.
    const id = crypto.randomUUID();
    return c.json<SignUpAnswer>(seat(tournament, { id, name: teamName, members: team }, method), 201);
  });

  http.post(
    '/api/tournament/tournaments/:id/waitlist/:waiting/promote',
    member,
    allowed('waitlist.manage'),
    async (c) => {
      const { payment } = await bodyFields(c);
      const { tournament } = c.var;
      const waiting = tournament.waitlist.find(({ id }) => id === c.req.param('waiting'));
      if (!waiting) throw new Refusal(404, 'Nobody waits for a seat by this name any more.');
      requireOpenList(tournament, true);
      if (!hasRoom(tournament, waiting.members.length)) throw new Refusal(409, 'There is no free seat.');
      // Unlike `deskMethod`, anything other than a desk method means online payment here and isn't
      // refused.
      const method = isOneOf(DESK_METHODS, payment) ? payment : 'online';
      const isFree = tournament.entryFeeCents === null;
      // Paying online needs an account for each member. Walk-ins and guests have none, so with an
      // entry fee the organizer has to name a desk method for them.
      if (method === 'online' && !isFree && !waiting.members.every(({ player }) => player)) {
        throw new Refusal(409, 'payment_method_required');
      }
      // Players who pay at the desk are present.
      const isAtDesk = method !== 'online' && tournament.checkIn !== 'unused';
      for (const member of isAtDesk ? waiting.members : []) member.isCheckedIn = true;
      takeSeat(tournament, waiting);
      // A time limit in the result means that the seat is only held until it is paid. Without one,
      // `paymentRequired` is false and `expiresAt` is left out of the answer.
      const heldUntil = enter(tournament, waiting.members, method)?.heldUntil;
      return c.json<PromoteAnswer>({
        paymentRequired: Boolean(heldUntil),
        ...(heldUntil && { expiresAt: heldUntil.toISOString() }),
      });
    },
  );

  return {
    /**
     * Signs up a guest through the tournament's link. Heroes may be missing, and are then entered by the organizers.
     */
    signUpByName(
      tournament: Tournament,
      given: unknown,
      heroes: readonly unknown[],
    ): SignUpAnswer & { name: string } {
      requireOpenLink(tournament);
      const name = readPlayerName(given);
      requireNewcomer(tournament, name);
      // `readRoster` is skipped when no heroes are given, so the roster can stay empty until
      // later.
      const roster = heroes.length > 0 ? readRoster(tournament, heroes) : [];
      const entrant = newEntrant({ name, roster, isApproved: !tournament.requireApproval });
      const waiting = { id: entrant.id, name, members: [entrant] };
      // Without a fee a guest is treated like other players and may still end up on the waiting
      // list when the tournament is full.
      if (tournament.entryFeeCents === null) return { name, ...seat(tournament, waiting, 'online') };
      // With an entry fee guests wait on the list until they have paid at the desk.
      tournament.waitlist.push(waiting);
      // Reported as waiting even if seats are free, because the guest gets one only by promotion.
      return { name, id: entrant.id, waitlisted: true };
    },
  };
}
