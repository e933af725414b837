import { MESSAGE_MENTIONS_MAX, MESSAGE_SHARES_MAX } from '#shared/chat/message-limits';
import { mentionToken, shareToken } from '#shared/chat/message-tokens';
import type { ShareKind } from '#shared/chat/shares';
import { sortedBy } from '#shared/lib/sorting';
import { cutText } from '#shared/lib/texts';

const MENTION_NAME_MAX = 32;
const SHARE_TITLE_MAX = 28;

/**
 * A mention or share in the message field. The field contains readable text; the message is sent with a token in its
 * place.
 */
export interface ComposerSpan {
  kind: 'mention' | 'share';
  /** The text in the field. */
  text: string;
  token: string;
  start: number;
  /** The length of the text. */
  len: number;
}

type NewSpan = Pick<ComposerSpan, 'kind' | 'text' | 'token'>;

/** The text of the field with its spans. They are sorted, don't overlap, and each is where its text is. */
export interface ComposerText {
  value: string;
  spans: readonly ComposerSpan[];
}

export const EMPTY_TEXT: ComposerText = { value: '', spans: [] };

export const SHARE_KIND_LABELS: Readonly<Record<ShareKind, string>> = {
  lobby: 'Lobby',
  event: 'Event',
  shop: 'Shop',
  house: 'House',
  player: 'Player',
  leaderboard: 'Leaderboard',
  scrollwick: 'Scrollwick',
};

/** Removes characters from a name that would look like the end of a span or like a token, and limits its length. */
export function clipChipText(text: string, max: number): string {
  const words = text.replace(/[\s<>[\]]+/g, ' ').trim();
  return words.length > max ? `${cutText(words, max - 1).trimEnd()}…` : words;
}

export function mentionChipText(name: string): string {
  return `@${clipChipText(name, MENTION_NAME_MAX)}`;
}

export function shareChipText(kind: ShareKind, title: string): string {
  return `[${SHARE_KIND_LABELS[kind]}: ${clipChipText(title, SHARE_TITLE_MAX)}]`;
}

export function mentionSpan(playerId: string, name: string): NewSpan {
  return { kind: 'mention', text: mentionChipText(name), token: mentionToken(playerId) };
}

export function shareSpan(kind: ShareKind, id: string, title: string): NewSpan {
  return { kind: 'share', text: shareChipText(kind, title), token: shareToken(kind, id) };
}

const count = (spans: readonly ComposerSpan[], kind: ComposerSpan['kind']) =>
  spans.filter((span) => span.kind === kind).length;

export function canAddMention(spans: readonly ComposerSpan[]): boolean {
  return count(spans, 'mention') < MESSAGE_MENTIONS_MAX;
}

export function canAddShare(spans: readonly ComposerSpan[]): boolean {
  return count(spans, 'share') < MESSAGE_SHARES_MAX;
}

const endOf = ({ start, len }: ComposerSpan) => start + len;

const standsIn = (text: string) => (span: ComposerSpan) => text.startsWith(span.text, span.start);

/** The spans outside the edited range from `start` to `end`, moved to their new positions. */
function spansBeside(
  spans: readonly ComposerSpan[],
  start: number,
  end: number,
  growth: number,
): ComposerSpan[] {
  return spans.flatMap((span) => {
    if (endOf(span) <= start) return [span];
    return span.start >= end ? [{ ...span, start: span.start + growth }] : [];
  });
}

/** Replaces the text between `start` and `end` with a span and a space. */
export function insertComposerSpan(
  value: string,
  spans: readonly ComposerSpan[],
  start: number,
  end: number,
  span: NewSpan,
): ComposerText & { caret: number } {
  const inserted = `${span.text} `;
  const others = spansBeside(spans, start, end, inserted.length - (end - start));
  return {
    value: value.slice(0, start) + inserted + value.slice(end),
    spans: sortedBy([...others, { ...span, start, len: span.text.length }], (a, b) => a.start - b.start),
    caret: start + inserted.length,
  };
}

/** Returns the spans after an edit. If the text of a span was changed, it becomes plain text. */
export function rebaseComposerSpans(
  oldText: string,
  newText: string,
  spans: readonly ComposerSpan[],
): readonly ComposerSpan[] {
  if (oldText === newText) return spans;
  const shorter = Math.min(oldText.length, newText.length);
  let before = 0;
  while (before < shorter && oldText[before] === newText[before]) before += 1;
  let behind = 0;
  while (behind < shorter - before && oldText.at(-1 - behind) === newText.at(-1 - behind)) behind += 1;
  const growth = newText.length - oldText.length;
  return spansBeside(spans, before, oldText.length - behind, growth).filter(standsIn(newText));
}

/** Replaces the spans with their tokens. */
export function spansToTokens(text: string, spans: readonly ComposerSpan[]): string {
  let sent = '';
  let end = 0;
  for (const span of sortedBy(spans.filter(standsIn(text)), (a, b) => a.start - b.start)) {
    if (span.start < end) continue;
    sent += text.slice(end, span.start) + span.token;
    end = endOf(span);
  }
  return sent + text.slice(end);
}

export interface MentionTrigger {
  /** The position of the "@". */
  start: number;
  /** The text between the "@" and the caret. */
  query: string;
}

/** The mention that is being typed, or null. The "@" of an e-mail address or of a finished mention doesn't count. */
export function findMentionTrigger(
  text: string,
  caret: number,
  spans: readonly ComposerSpan[],
): MentionTrigger | null {
  const query = /(?:^|\s)@([^\s@]*)$/.exec(text.slice(0, caret))?.[1];
  if (query === undefined || query.length > MENTION_NAME_MAX) return null;
  const start = caret - query.length - 1;
  const isDone = spans.some((span) => start >= span.start && start < endOf(span));
  return isDone ? null : { start, query };
}
