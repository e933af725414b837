import { randomUUID } from 'node:crypto';
import type { ApiError } from '#shared/api/errors';
import type { PlayerRecord } from '#shared/api/players';
import {
  type ChatReportAnswer,
  type PlayerReportAnswer,
  REPORT_SOURCES,
  type ReportSource,
} from '#shared/api/reports';
import { HOUR_MS } from '#shared/lib/dates';
import { isOneOf } from '#shared/lib/records';
import { cutText, textOf } from '#shared/lib/texts';
import {
  isReportCategory,
  REPORT_DETAILS_MAX,
  REPORT_REASONS,
  type ReportCategory,
  type ReportReason,
  reportBlockedMessage,
} from '#shared/support/reports';
import { type Account, standingOf } from '../accounts/account';
import { sessions } from '../accounts/sessions';
import { attemptLimit } from '../core/attempt-limit';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { bodyFields } from '../core/request-body';
import { evidenceRequests } from '../families/evidence-requests';
import { matchBook } from '../matches/match-book';
import { players } from '../players/players';
import { reportableMessages } from './reportable-messages';

interface MessageReport {
  reporter: PlayerRecord;
  reported: PlayerRecord;
  source: ReportSource;
  messageId: string;
  reason: ReportReason;
}

interface PlayerReport {
  id: string;
  reporter: PlayerRecord;
  reported: PlayerRecord;
  gameId: string | null;
  reason: ReportCategory;
  description: string;
}

/** What players have to say against messages and each other. */
export function reports({ http, use }: Ground) {
  const { now } = use(clock);
  const { member } = use(sessions);
  const { find } = use(players);
  const { authorOf } = use(reportableMessages);
  const { hasPlayed } = use(matchBook);
  const evidence = use(evidenceRequests);
  const pace = attemptLimit(now, { most: 20, withinMs: HOUR_MS });
  const ofMessages: MessageReport[] = [];
  const ofPlayers: PlayerReport[] = [];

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
    const reported = authorOf(source, messageId, reporter);
    if (!reported || reported === reporter) throw new Refusal(404, 'There is no such message.');
    const duplicate = ofMessages.some(
      (report) => report.reporter === reporter && report.source === source && report.messageId === messageId,
    );
    if (!duplicate) ofMessages.push({ reporter, reported, source, messageId, reason });
    return c.json<ChatReportAnswer>({ duplicate }, duplicate ? 200 : 201);
  });

  http.post('/api/reports', member, async (c) => {
    const { account } = c.var;
    const reporter = account.player;
    checkReporter(account);
    const { reason, ...body } = await bodyFields(c);
    const gameId = textOf(body.gameId) || null;
    if (!isReportCategory(reason)) throw new Refusal(400, 'Say what the player did.');
    const reported = find(textOf(body.reportedId));
    if (!reported || reported === reporter) throw new Refusal(404, 'There is no such player.');
    if (gameId && ![reporter, reported].every((player) => hasPlayed(gameId, player))) {
      throw new Refusal(403, 'You have not played this match together.');
    }
    const earlier = ofPlayers.find(
      (report) =>
        gameId && report.gameId === gameId && report.reporter === reporter && report.reported === reported,
    );
    if (earlier) {
      return c.json<ApiError & { id: string }>(
        { error: 'You have reported this already.', id: earlier.id },
        409,
      );
    }
    const description = cutText(textOf(body.description).trim(), REPORT_DETAILS_MAX);
    const report = { id: randomUUID(), reporter, reported, gameId, reason, description };
    ofPlayers.push(report);
    // Each of the two holds frames of their own.
    const [ownRequest] = gameId ? [reporter, reported].map((player) => evidence.open(player, gameId)) : [];
    return c.json<PlayerReportAnswer>({ id: report.id, evidenceRequestId: ownRequest?.id ?? null }, 201);
  });

  return {
    /** Oldest first, as the next ones. */
    ofMessages: ofMessages as readonly MessageReport[],
    ofPlayers: ofPlayers as readonly PlayerReport[],
  };
}
