import { isOneOf } from '#shared/lib/records';
import { cutCardText } from './card-fields';
import { cardGameKey } from './game-keys';

/** A part of a card's rules text. Keywords are shown bold, reminders in italics. */
export interface TextRun {
  kind: 'text' | 'keyword' | 'reminder';
  value: string;
}

/** Matches words in capitals or a capitalised phrase with a colon, at the start of a line. */
export const KEYWORD_LEAD_PATTERN =
  /^(?:[A-Z]{2}[A-Z0-9'!-]*(?: [A-Z][A-Z0-9'!-]+)*(?=[ :]|$)|[A-Z][A-Za-z' ]{2,24}:)/;
export const KEYWORD_STOPWORDS = ['OK', 'I', 'A'];
/** The capturing group makes `split` keep the brackets, as every second item. */
export const BRACKET_RUN_PATTERN = /(\[[^\]\n]{1,30}\]|\([^()\n]{1,400}\))/;
export const SENTENCE_END_PATTERN = /[.!?:;)"\u201D\]]$/;
export const BULLET_START_PATTERN = /^[[\u2022\u25CF*-]/;

/** The card data of these games has line breaks in the middle of sentences. */
export const JOINED_LINE_GAMES = ['lorcana', 'riftbound', 'swu'] as const;

/** The keyword at the start of a line, or "". */
export function keywordLead(line: string): string {
  const lead = KEYWORD_LEAD_PATTERN.exec(line)?.[0] ?? '';
  const [firstWord = ''] = lead.split(' ');
  return KEYWORD_STOPWORDS.includes(firstWord) ? '' : lead;
}

export function joinsWrappedLines(game: unknown): boolean {
  return isOneOf(JOINED_LINE_GAMES, cardGameKey(game));
}

function startsAfresh(line: string, previous: string): boolean {
  return (
    line === '' ||
    previous === '' ||
    SENTENCE_END_PATTERN.test(previous) ||
    keywordLead(line) !== '' ||
    BULLET_START_PATTERN.test(line)
  );
}

export function unwrapLines(value: unknown, game: unknown): string {
  const text = cutCardText(value);
  if (!joinsWrappedLines(game)) return text;
  const [first = '', ...others] = text.split('\n');
  let previous = first;
  let joined = first;
  for (const line of others) {
    joined += (startsAfresh(line, previous) ? '\n' : ' ') + line;
    previous = line;
  }
  return joined;
}

function bracketRun(value: string): TextRun {
  return { kind: value.startsWith('[') ? 'keyword' : 'reminder', value };
}

function splitLine(line: string): TextRun[] {
  const lead = keywordLead(line);
  const pieces = line.slice(lead.length).split(BRACKET_RUN_PATTERN);
  return [
    { kind: 'keyword', value: lead },
    ...pieces.map((value, index): TextRun => (index % 2 ? bracketRun(value) : { kind: 'text', value })),
  ];
}

export function splitKeywords(text: unknown, game: unknown): TextRun[] {
  return unwrapLines(text, game)
    .split('\n')
    .flatMap((line, index): TextRun[] => [{ kind: 'text', value: index > 0 ? '\n' : '' }, ...splitLine(line)])
    .filter((run) => run.value !== '');
}
