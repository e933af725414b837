/*
 * Draws group tables as an HTML string, one card per group, with an optional line between the rows
 * above and below a cut. `renderGroups` picks the classes for the layout from the number of groups
 * and hands each group to `groupHtml`, which draws its rows in the order given, without sorting by
 * rank. Invalid groups or rows become empty records and still take up their place.
 */
import { hostNameRules } from '#shared/account/host-name-rules';
import { html, type Markup } from '#shared/lib/markup';
import { finiteOrNull } from '#shared/lib/numbers';
import type { UnknownRecord } from '#shared/lib/records';
import { writtenText } from '#shared/lib/texts';
import { entriesOf } from './entries-of';
import { numberText } from './number-text';
import { type BracketOptions, variantOf } from './variants';

/** From this number on the layout doesn't shrink any further. */
const COUNTED_GROUPS = 8;

export function renderGroups(groups: unknown, options?: BracketOptions): string {
  const tables = entriesOf(groups);
  // Eight groups give `qlmr-gr-n8`, nine or more give `qlmr-gr-nmany`.
  const count = tables.length > COUNTED_GROUPS ? 'many' : tables.length;
  const marks = [
    tables.length === 0 ? 'qlmr-gr-empty' : `qlmr-gr-n${count}`,
    tables.length === 1 && 'qlmr-gr--one',
  ];
  return html`<div class="qlmr-gr qlmr-gr--${variantOf(options)} ${marks.filter(Boolean).join(' ')}">${
    tables.length === 0 ? 'No groups yet' : tables.map(groupHtml)
  }</div>`.toString();
}

function groupHtml({ name, rows: given, cutAfter }: UnknownRecord): Markup {
  const rows = entriesOf(given);
  // A missing or invalid cut becomes 0, which matches no row because the comparison below counts
  // rows from 1.
  const cut = finiteOrNull(cutAfter) ?? 0;
  const drawn = rows.map(
    (row, index) =>
      html`${rowHtml(row)}${
        index + 1 === cut &&
        cut < rows.length &&
        html`<tr class="qlmr-gr-cut" aria-hidden="true"><td colspan="4"></td></tr>`
      }`,
  );
  return html`<section class="qlmr-gr-card"><h3 class="qlmr-gr-title">${writtenText(name)}</h3><table class="qlmr-gr-table"><thead><tr><th>#</th><th>Name</th><th>W-L-D</th><th>PTS</th></tr></thead><tbody>${drawn}</tbody></table></section>`;
}

function rowHtml({ rank, name, record, points, mark }: UnknownRecord): Markup {
  // Only the exact letters "Q" and "E" make a badge. The value also ends up in a class name, as in
  // `is-q`, so other marks are ignored.
  const badge = mark === 'Q' || mark === 'E' ? mark : null;
  return html`<tr class="qlmr-gr-row ${badge && `is-${badge.toLowerCase()}`}"><td class="qlmr-gr-rank">${numberText(rank)}</td><td class="qlmr-gr-name"><span class="qlmr-gr-nm">${hostNameRules.displayPlayerName(name)}</span>${
    badge && html`<span class="qlmr-gr-badge">${badge}</span>`
  }</td><td class="qlmr-gr-rec">${writtenText(record)}</td><td class="qlmr-gr-pts">${numberText(points)}</td></tr>`;
}
