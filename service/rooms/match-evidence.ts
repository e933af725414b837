import type { EvidenceContext } from '#shared/api/admin-reports';
import type { Match } from './match/match';

/** The records of a match that help moderators to judge a report. */
export type MatchEvidence = Pick<EvidenceContext, 'receipts' | 'chat' | 'events' | 'eventsTruncated'>;

const EVENTS_TOLD_MAX = 300;
const NOTHING: MatchEvidence = { receipts: [], chat: [], events: [], eventsTruncated: false };

const isoTime = (ms: number) => new Date(ms).toISOString();

function evidenceOf({ receipts, chat, log }: Match): MatchEvidence {
  return {
    receipts: [...receipts.values()],
    chat: chat.map(({ senderName, timestamp, text }) => ({
      displayName: senderName,
      createdAt: isoTime(timestamp),
      text,
    })),
    events: log
      .slice(-EVENTS_TOLD_MAX)
      .map(({ at, targetId: _, ...event }) => ({ ...event, timestamp: isoTime(at) })),
    eventsTruncated: log.length > EVENTS_TOLD_MAX,
  };
}

/** Event log, chat and capture receipts of matches that were played here. */
export function matchEvidence() {
  const matches = new Map<string, Match>();
  return {
    follow: (match: Match) => void matches.set(match.state.dbGameId ?? '', match),
    /** The current records; empty for an unknown match. */
    of(gameId: string): MatchEvidence {
      const match = matches.get(gameId);
      return match ? evidenceOf(match) : NOTHING;
    },
  };
}
