/*
 * Registers the HTTP routes through which organizers approve, edit, swap, drop and remove single
 * players and whole teams. Most routes pass the session check and then a permission gate, after
 * which the handler finds the tournament in `c.var`; removing a player looks it up and checks
 * rights itself. Ids that are no longer on the list end in a 404 refusal. Handlers read their
 * input completely before they change an entrant, and those that drop or remove somebody finally
 * check whether this decides the tournament.
 */
import type { HandOffAnswer } from '#shared/api/tournament-calls';
import { isWholeBetween } from '#shared/lib/numbers';
import { hasOwnKey, isRecord } from '#shared/lib/records';
import { cutText, textOf } from '#shared/lib/texts';
import {
  CUSTOM_NUMBER_MAX,
  CUSTOM_NUMBER_MIN,
  CUSTOM_TEXT_VALUE_MAX,
  type CustomField,
} from '#shared/tournament/setup/custom-fields';
import { sessions } from '../accounts/sessions';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { bodyFields } from '../core/request-body';
import { randomToken } from '../core/tokens';
import { tournamentGate } from './gate';
import { paidEntries } from './paid-entries';
import { drop, remove } from './player-list';
import { may, requireAction, requireRunning } from './rights';
import { readRoster } from './rosters';
import { readEmail, readPlayerName } from './sign-ups';
import { type Entrant, entrantOf, handOver, type Team, type Tournament, teamOf } from './tournament';
import { tournamentBook } from './tournament-book';

/** Organizers' actions on single players and teams. */
export function playerDesk({ http, use }: Ground) {
  const { member } = use(sessions);
  const { allowed } = use(tournamentGate);
  const { existing, endWhenDecided } = use(tournamentBook);
  const { release } = use(paidEntries);

  function playerOf(tournament: Tournament, id: string): Entrant {
    const entrant = entrantOf(tournament, id);
    if (!entrant) throw new Refusal(404, 'This player is not on the list any more.');
    return entrant;
  }

  // Shared by the removal of players and of teams. The running check comes first so that a refusal
  // leaves list and payments untouched. The entries are then released, which refunds paid ones and
  // deletes unpaid and complimentary ones. The check for the end comes last, as it has to see the
  // reduced field.
  function takeOff(tournament: Tournament, entrants: readonly Entrant[]): void {
    requireRunning(tournament);
    remove(tournament, entrants);
    release(tournament, entrants);
    endWhenDecided(tournament);
  }

  http.post(
    '/api/tournament/tournaments/:id/players/:player/approve',
    member,
    allowed('player.approve'),
    (c) => {
      playerOf(c.var.tournament, c.req.param('player')).isApproved = true;
      return c.body(null, 204);
    },
  );

  // There is no `allowed` gate here because the right that is needed depends on the entrant, who
  // must be found first.
  http.delete('/api/tournament/tournaments/:id/players/:player', member, (c) => {
    const tournament = existing(c.req.param('id'));
    const entrant = playerOf(tournament, c.req.param('player'));
    const { player } = c.var.account;
    // Turning down a sign-up that isn't approved yet is possible with the right to approve.
    // Everyone else, and everyone who removes an approved player, needs the right to kick.
    if (entrant.isApproved || !may(tournament, player, 'player.approve')) {
      requireAction(tournament, player, 'player.kick');
    }
    takeOff(tournament, [entrant]);
    return c.body(null, 204);
  });

  // Only the keys present in the body are changed, so a request with just a name keeps roster,
  // email and check-in. If checkedIn is sent, anything but true clears the check-in.
  http.patch('/api/tournament/tournaments/:id/players/:player', member, allowed('player.edit'), async (c) => {
    const fields = await bodyFields(c);
    const { tournament } = c.var;
    const entrant = playerOf(tournament, c.req.param('player'));
    // Read all fields before changing anything, so that a refusal leaves the player unchanged.
    const changes: Partial<Entrant> = {
      ...('name' in fields && { name: readPlayerName(fields.name) }),
      ...('roster' in fields && { roster: readRoster(tournament, fields.roster, entrant.roster) }),
      ...('contactEmail' in fields && { contactEmail: readEmail(fields.contactEmail) }),
      ...('checkedIn' in fields && { isCheckedIn: fields.checkedIn === true }),
    };
    Object.assign(entrant, changes);
    return c.body(null, 204);
  });

  http.put(
    '/api/tournament/tournaments/:id/players/:player/custom-values',
    member,
    allowed('player.edit'),
    async (c) => {
      const { values } = await bodyFields(c);
      const { tournament } = c.var;
      const entrant = playerOf(tournament, c.req.param('player'));
      const given = isRecord(values) ? values : {};
      // Starting from the tournament's own fields means that unknown ids in the request are
      // ignored.
      const fields = tournament.customFields.filter(({ id }) => hasOwnKey(given, id));
      const read = fields.map((field) => [field.id, customValue(field, given[field.id])] as const);
      // `read` has the same order as `fields`, so the index links a failed value to the field
      // whose name goes into the message. One bad value refuses the whole request, and nothing is
      // stored.
      const wrong = fields.find((_, index) => read[index]?.[1] === null);
      if (wrong) {
        const message = `This is no value for ${wrong.name}.`;
        return c.json({ error: message, message }, 400);
      }
      // The stored values are replaced, not merged: if a and b are stored and only a is sent, b is
      // gone. No null is left at this point; the test just narrows the type.
      entrant.customValues = Object.fromEntries(
        read.flatMap(([id, value]) => (value === null ? [] : [[id, value]])),
      );
      return c.body(null, 204);
    },
  );

  http.post('/api/tournament/tournaments/:id/players/:player/drop', member, allowed('player.drop'), (c) => {
    const { tournament } = c.var;
    requireRunning(tournament);
    drop(tournament, playerOf(tournament, c.req.param('player')));
    endWhenDecided(tournament);
    return c.body(null, 204);
  });

  http.post(
    '/api/tournament/tournaments/:id/players/:player/swap',
    member,
    allowed('player.swap'),
    async (c) => {
      const name = readPlayerName((await bodyFields(c)).name);
      const entrant = playerOf(c.var.tournament, c.req.param('player'));
      // The details that belong to the previous person are reset, including the account link and
      // the claim code, so that an earlier hand-off link doesn't lead to the newcomer's seat.
      const newcomer: Partial<Entrant> = {
        name,
        player: null,
        isWalkIn: true,
        contactEmail: '',
        customValues: {},
        claimCode: null,
      };
      handOver(c.var.tournament, entrant, newcomer);
      return c.body(null, 204);
    },
  );

  http.post(
    '/api/tournament/tournaments/:id/players/:player/hand-off',
    member,
    allowed('player.edit'),
    (c) => {
      const { tournament } = c.var;
      // An entrant holds one claim code at a time, so asking for a new link replaces the code of
      // the previous one.
      const claimCode = randomToken();
      playerOf(tournament, c.req.param('player')).claimCode = claimCode;
      return c.json<HandOffAnswer>({ seatLink: `/r/${tournament.joinCode}?seat=${claimCode}` });
    },
  );

  function existingTeam(tournament: Tournament, id: string): Team {
    const team = teamOf(tournament, id);
    if (!team) throw new Refusal(404, 'This team is not on the list any more.');
    return team;
  }

  http.post('/api/tournament/tournaments/:id/teams/:team/approve', member, allowed('player.approve'), (c) => {
    const { members } = existingTeam(c.var.tournament, c.req.param('team'));
    // Approval is stored per entrant, not on the team, so every member has to be marked.
    for (const entrant of members) entrant.isApproved = true;
    return c.body(null, 204);
  });

  http.delete('/api/tournament/tournaments/:id/teams/:team', member, allowed('player.kick'), (c) => {
    const { tournament } = c.var;
    takeOff(tournament, existingTeam(tournament, c.req.param('team')).members);
    return c.body(null, 204);
  });
}

/** Reads the value of a custom field; null when it doesn't fit the field's type. */
function customValue(field: CustomField, value: unknown): number | string | null {
  switch (field.type) {
    case 'number':
      return isWholeBetween(value, CUSTOM_NUMBER_MIN, CUSTOM_NUMBER_MAX) ? value : null;
    case 'text':
      // Long text is cut instead of refused. Text that is blank after trimming gives null and so
      // counts as a wrong value; to clear a text field, leave it out of the request.
      return cutText(textOf(value).trim(), CUSTOM_TEXT_VALUE_MAX) || null;
    default:
      // The value must be strictly equal to one of the options, so different spelling or case
      // gives null.
      return field.options.find((option) => option === value) ?? null;
  }
}
