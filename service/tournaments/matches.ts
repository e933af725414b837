/*
 * Takes the steps and results that players and organizers send for matches of the current round.
 * Each request is turned into a match action, which the match rules accept or refuse before
 * anything is stored. A result sent by a player may first wait on the match as a claim; the other
 * side or an organizer confirms it, and only then does it count as a game. Organizers skip the
 * waiting. After every stored action the tournament is checked for its end.
 */
import type { Context } from 'hono';
import { finiteOrNull, isWholeBetween, numberOr } from '#shared/lib/numbers';
import { isOneOf, isRecord, type UnknownRecord } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import { sumOf } from '#shared/stats/measures';
import type { GameReport, MatchAction } from '#shared/tournament/matches/match-actions';
import type { OrderChoice } from '#shared/tournament/matches/match-state';
import type { Account } from '../accounts/account';
import { sessions } from '../accounts/sessions';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { bodyFields } from '../core/request-body';
import { tournamentGate } from './gate';
import { settle, stateAfter } from './match-play';
import { may, requireAction, requireRunning } from './rights';
import { isKnownHero } from './rosters';
import { type Entrant, type Match, playersOf, type Tournament } from './tournament';
import { tournamentBook } from './tournament-book';

const TABLES_MAX = 999;

const CLAIM_STANDS = 'A result waits to be confirmed already. If it is wrong, tell an organizer.';

/** The last part of the path → the step that players take before a game. */
const STEPS: Readonly<Record<string, (fields: UnknownRecord, game: number) => MatchAction>> = {
  'ban-order': ({ playerId, choice }) => ({
    type: 'ban_roll',
    by: textOf(playerId),
    ...(choice !== undefined && { choice: orderOf(choice) }),
  }),
  ban: ({ playerId, bannedCharacter }) => ({
    type: 'ban',
    by: textOf(playerId),
    hero: textOf(bannedCharacter),
  }),
  'first-player': ({ winnerId, choice, gameNumber }, game) => ({
    type: 'first_player',
    by: textOf(winnerId),
    choice: orderOf(choice),
    game: numberOr(gameNumber, game),
  }),
  // Both steps read the same fields and differ only in the type that the match rules see.
  pick: (fields, game) => ({ type: 'pick', ...heroChoiceOf(fields, game) }),
  select: (fields, game) => ({ type: 'select', ...heroChoiceOf(fields, game) }),
};

/**
 * Throws instead of falling back to a default, since a guessed order would count as the player's
 * decision.
 */
function orderOf(choice: unknown): OrderChoice {
  if (isOneOf(['first', 'second'] as const, choice)) return choice;
  throw new Refusal(400, 'choice must be "first" or "second"');
}

function heroChoiceOf({ playerId, character, gameNumber }: UnknownRecord, game: number) {
  return { by: textOf(playerId), hero: textOf(character), game: numberOr(gameNumber, game) };
}

/**
 * Missing and null both mean that no health was told and give null. A value that was sent but
 * isn't a usable number is refused, so that it can't pass as missing. Zero is a real value and is
 * kept.
 */
function healthOf(value: unknown): number | null {
  const health = finiteOrNull(value ?? null);
  if (health === null && (value ?? null) !== null) throw new Refusal(400, 'Invalid health');
  return health;
}

function reportOf(tournament: Tournament, fields: UnknownRecord, game: number): GameReport {
  // An unknown hero is recorded as null, and the rest of the report still counts.
  const heroOf = (value: unknown) => {
    const hero = textOf(value);
    return isKnownHero(tournament, hero) ? hero : null;
  };
  return {
    // Best-of-1 matches send no game number.
    game: numberOr(fields.gameNumber, game),
    winnerId: textOf(fields.winnerId) || null,
    isDraw: fields.isDraw === true,
    timeCalled: fields.timeCalled === true,
    p1Hp: healthOf(fields.player1HealthRemaining),
    p2Hp: healthOf(fields.player2HealthRemaining),
    p1Hero: heroOf(fields.player1Character),
    p2Hero: heroOf(fields.player2Character),
  };
}

/** A team's health is the sum of its members' health. */
function teamReportOf(
  tournament: Tournament,
  { sides }: Match,
  fields: UnknownRecord,
  game: number,
): GameReport {
  // Anything but a list counts as no members, and entries that aren't objects are dropped, so the
  // lookups below can read fields freely.
  const told = Array.isArray(fields.members) ? fields.members.filter(isRecord) : [];
  // One member without health makes the whole side null, as a partial sum would look like a real
  // total. Members with 10 and 5 give 15; with 10 and nothing the side gets null.
  const healthOfSide = (side: string | null) => {
    const healths = playersOf(tournament, side ?? '').map(({ id }) =>
      healthOf(told.find(({ playerId }) => playerId === id)?.healthRemaining),
    );
    return healths.includes(null) ? null : sumOf(healths.filter((health) => health !== null));
  };
  // The sender names a team, but the match rules know each side by its first player, so that
  // player's id becomes the winner. A team that isn't in this match gives no winner.
  const winner = sides.find((side) => side === fields.winnerTeamId) ?? '';
  return {
    game,
    winnerId: playersOf(tournament, winner)[0]?.id ?? null,
    isDraw: fields.isDraw === true,
    p1Hp: healthOfSide(sides[0]),
    p2Hp: healthOfSide(sides[1]),
  };
}

/** The matches of the current round: steps, reports and confirmations. */
export function tournamentMatches({ http, use }: Ground) {
  const { member } = use(sessions);
  const { allowed } = use(tournamentGate);
  const { existing, endWhenDecided } = use(tournamentBook);

  /** Finds a match of the current round only, as earlier rounds are final. */
  function matchOf(tournament: Tournament, id: string): Match {
    requireRunning(tournament);
    const match = tournament.rounds.at(-1)?.find((one) => one.id === id);
    if (!match) throw new Refusal(404, 'This match is not being played.');
    return match;
  }

  // `stateAfter` throws for an action that isn't allowed, so `settle` never stores it. The check
  // for the end comes last because it depends on the result that `settle` may just have written.
  function play(tournament: Tournament, match: Match, action: MatchAction): void {
    settle(tournament, match, stateAfter(tournament, match, action));
    endWhenDecided(tournament);
  }

  /**
   * The match in the path, and the sender's entry in it. `speaker` is null for organizers, who may report for both
   * sides.
   */
  function seatAt(c: Context<{ Variables: { account: Account } }>) {
    const { player } = c.var.account;
    const tournament = existing(c.req.param('id') ?? '');
    const match = matchOf(tournament, c.req.param('match') ?? '');
    // This is asked before looking for a seat, so an organizer who also plays in the match acts as
    // an organizer.
    if (may(tournament, player, 'result.report')) return { tournament, match, speaker: null };
    const speaker = match.sides
      .flatMap((side) => playersOf(tournament, side ?? ''))
      .find((entrant) => entrant.player === player);
    // A null `speaker` stands for an organizer's freedom, so someone without a seat must not get
    // past this point without the right.
    if (!speaker) requireAction(tournament, player, 'result.report');
    return { tournament, match, speaker: speaker ?? null };
  }

  for (const [step, actionOf] of Object.entries(STEPS)) {
    http.post(`/api/tournament/tournaments/:id/matches/:match/${step}`, member, async (c) => {
      // The body is read before the match is looked up. From there on the handler doesn't wait for
      // anything, so no other request can change the match between the checks and the storing.
      const fields = await bodyFields(c);
      const { tournament, match, speaker } = seatAt(c);
      const action = actionOf(fields, gameOf(match));
      // Players may only act in their own name, and a `by` with someone else's id is refused.
      // Organizers have no `speaker` and may act for either side.
      if (speaker && 'by' in action && action.by !== speaker.id) {
        throw new Refusal(403, 'Your opponent decides this.');
      }
      play(tournament, match, action);
      return c.body(null, 204);
    });
  }

  // The keys are the last part of the path. Both readers produce the same kind of report, so
  // singles and teams share one handler.
  const REPORTS = {
    report: (tournament: Tournament, match: Match, fields: UnknownRecord) =>
      reportOf(tournament, fields, gameOf(match)),
    'team-report': (tournament: Tournament, match: Match, fields: UnknownRecord) =>
      teamReportOf(tournament, match, fields, gameOf(match)),
  };
  for (const [path, read] of Object.entries(REPORTS)) {
    http.post(`/api/tournament/tournaments/:id/matches/:match/${path}`, member, async (c) => {
      const fields = await bodyFields(c);
      const { tournament, match, speaker } = seatAt(c);
      const report = read(tournament, match, fields);
      const action: MatchAction = { type: 'report_game', ...report };
      // Checked before the report can become a claim, because confirming doesn't ask for health
      // again.
      requireHealth(tournament, match, report);
      if (speaker && needsOpponent(tournament, match, speaker, report)) {
        // The new state is thrown away on purpose. The call only refuses a report that the rules
        // wouldn't accept, so that no impossible result waits for the opponent.
        stateAfter(tournament, match, action);
        // The opponent may be confirming the existing report right now, so it must not be replaced.
        if (match.claim && !isSameReport(match.claim.report, report)) throw new Refusal(409, CLAIM_STANDS);
        // Sending the same report twice keeps the first claim and its sender, which decides who
        // may confirm it.
        match.claim ??= { by: speaker, report };
      } else {
        play(tournament, match, action);
      }
      return c.body(null, 204);
    });
  }

  for (const path of ['confirm', 'team-confirm']) {
    http.post(`/api/tournament/tournaments/:id/matches/:match/${path}`, member, (c) => {
      const { tournament, match, speaker } = seatAt(c);
      if (!match.claim) throw new Refusal(409, 'There is no result to confirm.');
      // Sides are compared, not persons, so a teammate of the sender can't confirm either.
      if (speaker && sideOf(tournament, match, speaker) === sideOf(tournament, match, match.claim.by)) {
        throw new Refusal(403, 'Your opponent confirms this.');
      }
      // The claim goes through the match rules again, since the match may have moved on after it
      // was made. `settle` clears the claim once the game is recorded.
      play(tournament, match, { type: 'report_game', ...match.claim.report });
      return c.body(null, 204);
    });
  }

  http.post(
    '/api/tournament/tournaments/:id/matches/:match/team-reject',
    member,
    allowed('result.report'),
    (c) => {
      // Only the claim goes; the recorded games stay, and either side can report again.
      matchOf(c.var.tournament, c.req.param('match')).claim = null;
      return c.body(null, 204);
    },
  );

  http.patch(
    '/api/tournament/tournaments/:id/matches/:match/table',
    member,
    allowed('table.assign'),
    async (c) => {
      const { table } = await bodyFields(c);
      if (!isWholeBetween(table, 1, TABLES_MAX)) throw new Refusal(400, 'Choose a table from 1 to 999.');
      matchOf(c.var.tournament, c.req.param('match')).table = table;
      return c.body(null, 204);
    },
  );
}

/**
 * The game being played is the one after those recorded: with two games stored it is 3. It stands
 * in when a request names no game.
 */
const gameOf = ({ play: { games } }: Match) => games.length + 1;

/**
 * Gives null for an entrant who sits on neither side.
 */
function sideOf(tournament: Tournament, { sides }: Match, entrant: Entrant): string | null {
  return sides.find((side) => playersOf(tournament, side ?? '').includes(entrant)) ?? null;
}

/** If health decides the ranking, every report must include it. */
function requireHealth({ format }: Tournament, { stage }: Match, { p1Hp, p2Hp }: GameReport): void {
  // Elimination matches may leave health out even if the format ranks by it.
  const counts = stage !== 'elimination' && format.tiebreakers.includes('health_diff');
  if (counts && (p1Hp === null || p2Hp === null)) throw new Refusal(400, 'Health remaining is required.');
}

/** Health counts in the ranking, so a player must not be able to change their own while the winner stays the same. */
const isSameReport = (one: GameReport, other: GameReport) =>
  (['winnerId', 'isDraw', 'p1Hp', 'p2Hp'] as const).every((field) => one[field] === other[field]);

/**
 * Whether the report must wait for the opponents. It needn't if they have already reported the same, or can't answer.
 */
function needsOpponent(tournament: Tournament, match: Match, speaker: Entrant, report: GameReport): boolean {
  const { claim, sides } = match;
  const side = sideOf(tournament, match, speaker);
  // Agreement needs a claim from the other side. A player who repeats their own report doesn't
  // confirm it that way.
  const isAgreed =
    claim !== null && sideOf(tournament, match, claim.by) !== side && isSameReport(claim.report, report);
  const opponents = sides
    .filter((other) => other !== side)
    .flatMap((other) => playersOf(tournament, other ?? ''));
  // Guests have no account and can't answer. Against a side made up of guests a report counts at
  // once, unless the mode is `both`; then it waits until an organizer confirms it.
  const canConfirm = opponents.some(({ player }) => player);
  return !isAgreed && (canConfirm || tournament.resultConfirmMode === 'both');
}
