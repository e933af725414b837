/*
 * Registers the routes by which a member reports a chat message or another player, and hands out
 * the list that both of them fill. Each handler first checks the reporter's standing and pace,
 * then validates the body, and appends to the shared array as its last step. Players are compared
 * by object identity, so the session and the lookups must yield the same object for the same
 * player. The list is held in memory and begins with the sample reports.
 */
import type { ApiError } from '#shared/api/errors';
import { type ChatReportAnswer, type PlayerReportAnswer, REPORT_SOURCES } from '#shared/api/reports';
import { HOUR_MS } from '#shared/lib/dates';
import { isOneOf } from '#shared/lib/records';
import { cutText, textOf } from '#shared/lib/texts';
import {
  isReportCategory,
  REPORT_DETAILS_MAX,
  REPORT_REASONS,
  reportBlockedMessage,
} from '#shared/support/reports';
import { type Account, standingOf } from '../accounts/account';
import { sessions } from '../accounts/sessions';
import { attemptLimit } from '../core/attempt-limit';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { bodyFields } from '../core/request-body';
import { matchBook } from '../matches/match-book';
import { players } from '../players/players';
import { evidenceRequests } from './evidence-requests';
import { newReport, type Report } from './report';
import { reportableMessages } from './reportable-messages';
import { seedReports } from './seed-reports';

/** Reports of players about messages, matches and other players. */
export function reports({ http, use }: Ground) {
  const { now } = use(clock);
  const { member } = use(sessions);
  const { find } = use(players);
  const { find: findMessage } = use(reportableMessages);
  const { hasPlayed } = use(matchBook);
  const evidence = use(evidenceRequests);
  // One limiter serves both routes, so chat reports and player reports draw on the same allowance
  // of 20 an hour.
  const pace = attemptLimit(now, { most: 20, withinMs: HOUR_MS });
  // The samples come sorted by age and new reports are pushed with the current time, which keeps
  // the list oldest first without sorting.
  const all: Report[] = seedReports(use(players).cast, now());

  // Runs before the body is read, so malformed and repeated reports count as attempts too. A
  // blocked account is refused before anything is counted.
  function checkReporter(account: Account): void {
    const { canReport, reportBlockedReason } = standingOf(account, now());
    if (!canReport) throw new Refusal(403, reportBlockedMessage(reportBlockedReason));
    pace.count(account.player.id);
  }

  http.post('/api/chat/reports', member, async (c) => {
    const { account } = c.var;
    const reporter = account.player;
    checkReporter(account);
    const { source, reason, ...body } = await bodyFields(c);
    const messageId = textOf(body.messageId);
    if (!isOneOf(REPORT_SOURCES, source) || !isOneOf(REPORT_REASONS, reason)) {
      throw new Refusal(400, 'Say what is wrong with the message.');
    }
    const message = findMessage(source, messageId, reporter);
    // Reporting one's own message gets the same answer as an unknown id.
    if (!message || message.author === reporter) throw new Refusal(404, 'There is no such message.');
    const duplicate = all.some((report) => report.reporter === reporter && report.message?.id === messageId);
    // A repeat is answered with 200 and `duplicate: true` but stores nothing; the first report
    // gets 201.
    if (!duplicate) all.push(newReport({ reporter, reported: message.author, reason, message }, now()));
    return c.json<ChatReportAnswer>({ duplicate }, duplicate ? 200 : 201);
  });

  http.post('/api/reports', member, async (c) => {
    const { account } = c.var;
    const reporter = account.player;
    checkReporter(account);
    const { reason, ...body } = await bodyFields(c);
    // An empty id becomes null, which marks a report outside a match: the checks on the match
    // below are then skipped and no evidence is requested.
    const gameId = textOf(body.gameId) || null;
    if (!isReportCategory(reason)) throw new Refusal(400, 'Say what the player did.');
    const reported = find(textOf(body.reportedId));
    if (!reported || reported === reporter) throw new Refusal(404, 'There is no such player.');
    if (gameId && ![reporter, reported].every((player) => hasPlayed(gameId, player))) {
      throw new Refusal(403, 'You have not played this match together.');
    }
    // Without a `gameId` the condition is falsy for every report, so only reports about the same
    // match can count as repeats.
    const earlier = all.find(
      (report) =>
        gameId && report.gameId === gameId && report.reporter === reporter && report.reported === reported,
    );
    if (earlier) {
      return c.json<ApiError & { id: string }>(
        { error: 'You have reported this already.', id: earlier.id },
        409,
      );
    }
    // Trimming comes first so that surrounding blanks don't use up the permitted length. Evidence
    // requests are opened further down, after the check for an earlier report, so a repeat opens
    // none.
    const description = cutText(textOf(body.description).trim(), REPORT_DETAILS_MAX);
    // Each player's client has captured its own frames.
    const requests = gameId && {
      reporter: evidence.open(reporter, gameId),
      reported: evidence.open(reported, gameId),
    };
    const report = newReport(
      { reporter, reported, reason, description, gameId, evidence: requests || null },
      now(),
    );
    all.push(report);
    // The reporter learns the id of their own evidence request only, or null when the report names
    // no match.
    return c.json<PlayerReportAnswer>(
      { id: report.id, evidenceRequestId: report.evidence?.reporter.id ?? null },
      201,
    );
  });

  return {
    /** Oldest first. */
    all: all as readonly Report[],
  };
}
