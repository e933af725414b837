/*
 * Registers the HTTP routes that create a tournament, change its settings, format, ban list,
 * prizes and view, and archive, cancel or delete it. The routes for an existing tournament pass
 * `member` and then `allowed` with the action they need; their handlers take the tournament from
 * `c.var` and change it in place. Bad input ends in a 400 answer or a thrown `Refusal` before the
 * tournament is touched. A format change has the most follow-up work: `lockedChanges` checks it,
 * `changeFormat` applies it along with the values derived from it, and `endWhenDecided` runs last.
 */
import type { BanListAnswer, FieldErrors, NewTournamentAnswer } from '#shared/api/tournament-calls';
import { RESULT_CONFIRM_MODES, ViewSettings } from '#shared/api/tournaments';
import { read } from '#shared/lib/reading';
import { isOneOf } from '#shared/lib/records';
import { cutText } from '#shared/lib/texts';
import type { FormatConfigV2 } from '#shared/tournament/formats/format-config';
import { isFormatConfig, validateFormatConfig } from '#shared/tournament/formats/format-validation';
import { resolveSwissRounds } from '#shared/tournament/formats/stage-sizes';
import { bans } from '../accounts/bans';
import { sessions } from '../accounts/sessions';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { bodyFields } from '../core/request-body';
import { tournamentGate } from './gate';
import { settleDecided } from './match-play';
import { paidEntries } from './paid-entries';
import { freshClock } from './pairing';
import { requireRunning } from './rights';
import { isClosed, stageOf, type Tournament } from './tournament';
import { tournamentBook } from './tournament-book';
import { isRefused, readBanList, readPrizes, readTournamentDraft } from './tournament-drafts';

/**
 * Limit for the pinned announcement, which is cut to fit and not refused.
 */
const PINNED_MAX = 200;

/** Fields of the format that can't change after the first pairing, because all matches depend on them. */
const LOCKED_FIELDS = ['structure', 'teamSize', 'heroRule', 'bring', 'ban'] as const;

/** Creating, configuring, ending and deleting tournaments. */
export function tournamentSettings({ http, use }: Ground) {
  const { member } = use(sessions);
  const { spoken } = use(bans);
  const { allowed } = use(tournamentGate);
  const { create, close, remove, endWhenDecided } = use(tournamentBook);
  const { refundAll } = use(paidEntries);

  http.post('/api/tournament/tournaments', member, async (c) => {
    const draft = readTournamentDraft(await bodyFields(c));
    if (isRefused(draft)) return c.json<FieldErrors>(draft, 400);
    const { id, ownerKey } = create(draft, c.var.account.player);
    return c.json<NewTournamentAnswer>({ id, ownerKey }, 201);
  });

  http.patch('/api/tournament/tournaments/:id', member, allowed('event.settings'), async (c) => {
    const { resultConfirmMode, requireApproval, allowSelfLeave } = await bodyFields(c);
    const { tournament } = c.var;
    // Each field is applied on its own, and a missing or invalid one is skipped without an error.
    // A body with `requireApproval: 'yes'` changes nothing and still gets a 204.
    if (isOneOf(RESULT_CONFIRM_MODES, resultConfirmMode)) tournament.resultConfirmMode = resultConfirmMode;
    if (typeof requireApproval === 'boolean') tournament.requireApproval = requireApproval;
    if (typeof allowSelfLeave === 'boolean') tournament.allowSelfLeave = allowSelfLeave;
    return c.body(null, 204);
  });

  http.put('/api/tournament/tournaments/:id/format', member, allowed('event.format'), async (c) => {
    const format: unknown = await bodyFields(c);
    const { tournament } = c.var;
    // A well-formed format only needs the check against what is settled already. A malformed one
    // goes to the validator, which supplies the messages for its fields.
    const errors = isFormatConfig(format)
      ? lockedChanges(tournament, format)
      : validateFormatConfig(format).errors;
    // The second test narrows the type for `changeFormat`, and also refuses a malformed format for
    // which the validator lists no errors. The first message is repeated in `error`.
    if (errors.length > 0 || !isFormatConfig(format)) {
      return c.json<FieldErrors>({ error: errors[0]?.message ?? '', errors }, 400);
    }
    changeFormat(tournament, format);
    // Runs after the change, so that it sees the new format and round count.
    endWhenDecided(tournament);
    return c.body(null, 204);
  });

  http.put('/api/tournament/tournaments/:id/banlist', member, allowed('event.banlist'), async (c) => {
    const banList = readBanList(await bodyFields(c));
    const { tournament } = c.var;
    tournament.banList = banList;
    // Rosters stay as they are; the answer only reports whom the new list hits. A roster of A and
    // B with B banned is reported with B alone, and entrants who have dropped out are left out.
    const affectedPlayers = tournament.entrants.flatMap(({ id, name, roster, isDropped }) => {
      const heroes = roster.filter((hero) => banList.characters.includes(hero));
      return heroes.length > 0 && !isDropped ? [{ id, name, heroes }] : [];
    });
    return c.json<BanListAnswer>({ affectedPlayers });
  });

  http.put('/api/tournament/tournaments/:id/prizes', member, allowed('event.prizes'), async (c) => {
    c.var.tournament.prizes = readPrizes((await bodyFields(c)).prizeList);
    return c.body(null, 204);
  });

  http.put('/api/tournament/tournaments/:id/view-settings', member, allowed('view.settings'), async (c) => {
    const given = await bodyFields(c);
    const { tournament } = c.var;
    // Fields that aren't sent keep their value, so that two organizers don't overwrite each other's changes.
    const { success, output } = read(ViewSettings, { ...tournament.view, ...given });
    if (!success) throw new Refusal(400, 'Say what the View Screen should show.');
    const { pinnedAnnouncement: pinned } = output;
    // Only a changed announcement goes through `spoken`. When an organizer changes another field,
    // the stored text comes back through the merge above, equals the old one and is kept. An empty
    // text ends up as null.
    const isNew = pinned && pinned !== tournament.view.pinnedAnnouncement;
    const text = isNew ? spoken(c.var.account.player, pinned) : pinned;
    tournament.view = { ...output, pinnedAnnouncement: cutText(text ?? '', PINNED_MAX) || null };
    return c.body(null, 204);
  });

  http.post('/api/tournament/tournaments/:id/archive', member, allowed('event.archive'), (c) => {
    const { tournament } = c.var;
    // Archiving needs a closed tournament, while cancelling needs a running one.
    if (!isClosed(tournament)) throw new Refusal(409, 'Only a tournament that is over can be archived.');
    close(tournament, 'archived');
    return c.body(null, 204);
  });

  http.post('/api/tournament/tournaments/:id/cancel', member, allowed('event.archive'), (c) => {
    const { tournament } = c.var;
    requireRunning(tournament);
    // Refunds come first: if `refundAll` throws, the tournament isn't closed.
    refundAll(tournament);
    close(tournament, 'cancelled');
    return c.body(null, 204);
  });

  http.delete('/api/tournament/tournaments/:id', member, allowed('event.delete'), (c) => {
    // Refunds are made while the tournament is still in the book; if they throw, it isn't removed.
    refundAll(c.var.tournament);
    remove(c.var.tournament);
    return c.body(null, 204);
  });
}

/**
 * Lists the changes that come too late; an empty list means the format may be applied. Once a
 * round exists, each differing field of `LOCKED_FIELDS` gets its own error. Before that only the
 * team size is fixed, and only if somebody has signed up. Values are compared with `!==`, so a
 * locked field has to hold a primitive: a freshly parsed object would differ each time.
 */
function lockedChanges(
  { format, rounds, entrants }: Tournament,
  wanted: FormatConfigV2,
): FieldErrors['errors'] {
  if (rounds.length > 0) {
    return LOCKED_FIELDS.filter((field) => wanted[field] !== format[field]).map((field) => ({
      field,
      message: 'This is settled once round 1 has been paired.',
    }));
  }
  return wanted.teamSize === format.teamSize || entrants.length === 0
    ? []
    : [{ field: 'teamSize', message: 'Players have signed up already.' }];
}

/**
 * Changes the format. Values derived from it, such as the length of a round, only change if their field does: an
 * organizer may have set them by hand.
 */
function changeFormat(tournament: Tournament, format: FormatConfigV2): void {
  const { clock, rounds, status, format: before } = tournament;
  // Compares with `before`, which still refers to the old format after `tournament.format` is
  // replaced below.
  const changes = (...fields: (keyof FormatConfigV2)[]) =>
    fields.some((field) => format[field] !== before[field]);
  tournament.format = structuredClone(format);
  if (changes('roundMinutes')) tournament.roundMinutes = format.roundMinutes;
  // Don't reset a clock that is running or paused.
  const isClockIdle = clock.startedAt === null && clock.pausedRemainingSec === null;
  // `freshClock` gets the whole tournament, so the format and the round length must be set before
  // this.
  if (isClockIdle && changes('roundMinutes', 'timerMode', 'extraTurns')) {
    tournament.clock = freshClock(tournament);
  }
  if (status !== 'active') return;
  if (changes('swissRounds') && stageOf(tournament) === 'swiss') {
    // Counts the contestants of round 1, without empty sides: three matches with one empty side
    // give 5. Later drop-outs therefore don't alter the number of rounds.
    const field = rounds[0]?.flatMap(({ sides }) => sides.filter((side) => side !== null)) ?? [];
    // The count can't fall below the rounds that exist. If 4 are paired and the new format
    // resolves to 3, it becomes 4.
    tournament.roundCount = Math.max(rounds.length, resolveSwissRounds(format, field.length));
  }
  settleDecided(tournament);
}
