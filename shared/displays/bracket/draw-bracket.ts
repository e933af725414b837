/*
 * Turns unchecked bracket data into an HTML string, one column per round plus a last one for the
 * champion. `renderBracket` first brings the view into a list of columns, then builds titles and
 * bodies as two parallel lists and joins them by index. Matches are linked by position alone: two
 * neighbours in one column lead to one match in the next, and the classes on the slots tell the
 * stylesheet which connecting lines to draw and highlight. Unknown states become "pending", so bad
 * data is drawn as an undecided match.
 */
import { hostNameRules } from '#shared/account/host-name-rules';
import { html, type Markup } from '#shared/lib/markup';
import { isOneOf, isRecord, recordOf, type UnknownRecord } from '#shared/lib/records';
import { writtenText } from '#shared/lib/texts';
import { entriesOf } from './entries-of';
import { numberText } from './number-text';
import { type BracketOptions, variantOf } from './variants';

const MATCH_STATES = ['pending', 'live', 'final', 'bye'] as const;
const SIDE_STATES = ['winner', 'loser', 'pending', 'bye', 'tbd'] as const;

interface Column {
  title: unknown;
  matches: readonly UnknownRecord[];
}

/**
 * Draws a bracket. The data comes from the service unchecked, and versions may differ, so every part can be missing or
 * invalid.
 */
export function renderBracket(view: unknown, options?: BracketOptions): string {
  const variant = variantOf(options);
  const { columns: given, champion } = recordOf(isRecord(view) ? view : null);
  const columns = entriesOf(given).map(
    ({ title, matches }): Column => ({ title, matches: entriesOf(matches) }),
  );
  const root = (classes: string, content: unknown) =>
    html`<div class="qlmr-br qlmr-br--${variant} ${classes}">${content}</div>`.toString();
  // Without columns this returns before the champion is looked at, so a champion alone isn't
  // drawn.
  if (columns.length === 0) return root('qlmr-br-empty', 'No bracket yet');

  // Titles and bodies must keep the same order and length, with the champion last in both, because
  // they are paired by index below.
  const titles = [...columns.map(({ title }) => titleHtml(title)), titleHtml('Champion', 'is-champ')];
  const bodies = [...columns.map((_, index) => columnSlots(columns, index)), championSlot(columns, champion)];
  // In portrait each title stands inside its own column; the other variants put all titles in a
  // band above the body.
  const isPortrait = variant === 'tv-portrait';
  const drawn = bodies.map((body, index) => {
    const matchCount = columns[index]?.matches.length;
    // Only the champion's index lies past the last column and gives undefined. The check isn't for
    // a falsy count, since a column without matches has 0 and must get `qlmr-br-n0`.
    const kind = matchCount === undefined ? 'qlmr-br-col--champ' : `qlmr-br-n${matchCount}`;
    return html`<div class="qlmr-br-col ${kind}">${isPortrait && titles[index]}${body}</div>`;
  });
  return root(
    `qlmr-br-c${columns.length + 1}`,
    html`<div class="qlmr-br-scroll"><div class="qlmr-br-inner">${
      !isPortrait && html`<div class="qlmr-br-band">${titles}</div>`
    }<div class="qlmr-br-body">${drawn}</div></div></div>`,
  );
}

function titleHtml(title: unknown, mark = ''): Markup {
  return html`<div class="qlmr-br-title ${mark}">${writtenText(title)}</div>`;
}

function statusOf({ status }: UnknownRecord): (typeof MATCH_STATES)[number] {
  return isOneOf(MATCH_STATES, status) ? status : 'pending';
}

/**
 * Accepts undefined because the column before may be too short; a missing match counts as
 * undecided.
 */
function isDecided(match: UnknownRecord | undefined): boolean {
  return match !== undefined && ['final', 'bye'].includes(statusOf(match));
}

function columnSlots(columns: readonly Column[], index: number): Markup[] {
  // For the first column the index is -1, which gives undefined, so its slots get neither
  // `has-prev` nor `is-fed`.
  const feeding = columns[index - 1]?.matches;
  const matches = columns[index]?.matches ?? [];
  return matches.map((match, slot) => {
    // Match n is fed by the matches 2n and 2n + 1 of the column before, so slot 1 needs matches 2
    // and 3 to be decided. Dropping an invalid match from a list would shift all pairs after it.
    const isFed = isDecided(feeding?.[2 * slot]) && isDecided(feeding?.[2 * slot + 1]);
    const marks = [
      slot % 2 === 0 ? 'is-top' : 'is-bottom',
      matches.length > 1 && 'is-pair',
      feeding && 'has-prev',
      isDecided(match) && 'is-lit',
      isFed && 'is-fed',
    ];
    return slotHtml(marks, matchHtml(match));
  });
}

function slotHtml(marks: readonly unknown[], content: Markup): Markup {
  return html`<div class="qlmr-br-slot ${marks.filter(Boolean).join(' ')}">${content}</div>`;
}

function matchHtml(match: UnknownRecord): Markup {
  const status = statusOf(match);
  const table = numberText(match.table);
  // `table` is a text here, so table 0 is "0", which is truthy and still shown as "LIVE · Table
  // 0".
  const label = { live: table ? `LIVE · Table ${table}` : 'LIVE', final: 'FINAL', pending: '', bye: '' }[
    status
  ];
  const labelKind = status === 'live' && (table ? 'lbl-table' : 'lbl-bare');
  return html`<div class="qlmr-br-match is-${status} ${label && 'has-label'} ${labelKind}">${
    label && html`<span class="qlmr-br-label is-${status}">${label}</span>`
  }${sideHtml(match.a)}${sideHtml(match.b)}</div>`;
}

function sideHtml(value: unknown): Markup {
  const side = recordOf(isRecord(value) ? value : null);
  const state = isOneOf(SIDE_STATES, side.state) ? side.state : 'pending';
  // The score is turned into a text before it is tested, so a score of 0 is drawn while a missing
  // one leaves no element.
  const score = numberText(side.score);
  return html`<div class="qlmr-br-side is-${state}">${nameHtml(side, 'qlmr-br-name')}${
    state === 'winner' && html`<span class="qlmr-br-check">✓</span>`
  }${score && html`<span class="qlmr-br-score">${score}</span>`}</div>`;
}

function nameHtml({ seed, name }: UnknownRecord, nameClass: string): Markup {
  const place = numberText(seed);
  return html`${place && html`<span class="qlmr-br-seed">${place}</span>`}<span class="${nameClass}">${hostNameRules.displayPlayerName(name)}</span>`;
}

/**
 * The line to the champion is highlighted when a champion is given, or when the last column holds
 * exactly one match and that is decided. With two matches there, or none, only a given champion
 * does it.
 */
function championSlot(columns: readonly Column[], champion: unknown): Markup {
  const [final, ...others] = columns.at(-1)?.matches ?? [];
  const isFed = isRecord(champion) || (others.length === 0 && isDecided(final));
  const box = isRecord(champion)
    ? html`<div class="qlmr-br-champ is-crowned"><span class="qlmr-br-crown">♛</span>${nameHtml(champion, 'qlmr-br-champ-name')}</div>`
    : html`<div class="qlmr-br-champ is-empty"><span class="qlmr-br-champ-name">Champion</span></div>`;
  return slotHtml(['has-prev', isFed && 'is-fed'], box);
}
