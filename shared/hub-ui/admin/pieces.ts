import { displayPlayerName, isDeletedPlayerName } from '#shared/account/player-names';
import type { AdminPlayerRef } from '#shared/api/admin-players';
import { ADMIN_REPORT_STATUSES } from '#shared/api/admin-reports';
import type { Visit } from '#shared/hub-ui/hub';
import { type ChipKind, hubChip } from '#shared/hub-ui/hub-pieces';
import { attributes, html, type Markup, wordsOf } from '#shared/lib/markup';
import { ownValue } from '#shared/lib/records';
import { button, type Content } from '#shared/ui/kit/button';
import { icon } from '#shared/ui/kit/icon';

/** Leads to the player's profile, unless the account is gone. */
export function hubPlayerLinkHtml({ host }: Visit, { id, displayName }: AdminPlayerRef): Content {
  const name = displayPlayerName(displayName);
  const address = id !== '' && !isDeletedPlayerName(displayName) && host.link('playerProfile', id);
  return address ? html`<a href="${address}">${name}</a>` : name;
}

/** One of several pages of a list. */
export interface Paged {
  page: number;
  total: number;
}

export function pageCount({ total }: Paged, perPage: number): number {
  return Math.ceil(total / perPage);
}

/** Leads through the pages; nothing where there is one. `on` leads to what opens a page. */
export function adminPager(given: Paged, perPage: number, on: (page: number) => Markup): Markup | null {
  const { page } = given;
  const pages = pageCount(given, perPage);
  if (pages <= 1) return null;
  return html`
    <div class="qlmr-oh-pager">
      ${button('Prev', { size: 'sm', isAtEnd: page <= 1, on: on(page - 1) })}
      <span>${page} / ${pages}</span>
      ${button('Next', { size: 'sm', isAtEnd: page >= pages, on: on(page + 1) })}
    </div>`;
}

/**
 * The attributes of what opens something and closes it again. `on` leads to the handler, which a double click calls
 * once.
 */
export function toggles(on: Markup, isOpen: boolean): Markup {
  return html`${on}${attributes({ 'aria-expanded': String(isOpen) })}`;
}

/** What somebody has to decide about: a line that opens to show the whole of it. */
export interface CaseOptions {
  key: string;
  title: Content;
  meta: Content;
  /** Small facts below the title. */
  facts?: readonly Content[];
  status: Content;
  isOpen: boolean;
  /** Leads to what opens and closes it. */
  on: Markup;
}

export function caseRow(options: CaseOptions, drawBody: () => Content): Markup {
  const { key, title, meta, facts, status, isOpen, on } = options;
  return html`
    <article class="qlmr-oh-case" data-key="${key}">
      <button type="button" class="qlmr-oh-case__head"${toggles(on, isOpen)}>
        <span class="qlmr-oh-case__title">${title}</span>
        <span class="qlmr-oh-note">${meta}</span>
        ${facts?.some(Boolean) && html`<span class="qlmr-oh-chips">${facts.map((fact) => html`${fact}`)}</span>`}
        <span class="qlmr-oh-case__status">${status}${icon('chevron', 'qlmr-oh-case__chevron')}</span>
      </button>
      ${isOpen && html`<div class="qlmr-oh-case__body">${drawBody()}</div>`}
    </article>`;
}

interface FoldedOptions extends Pick<CaseOptions, 'key' | 'title' | 'isOpen' | 'on'> {
  notes: readonly string[];
  chips: readonly Content[];
  /** What the button says that opens it, and once it is open. */
  words: readonly [open: string, close: string];
  /** Stands beside that button. */
  action?: Content;
}

/** The same with a button of its own that opens it. */
export function foldedRow(options: FoldedOptions, drawBody: () => Content): Markup {
  const { key, title, notes, chips, words, isOpen, on, action } = options;
  return html`
    <article class="qlmr-oh-player" data-key="${key}">
      <div class="qlmr-oh-player__about">
        <b>${title}</b>
        ${notes.map((note) => html`<p class="qlmr-oh-note">${note}</p>`)}
        <div class="qlmr-oh-chips">${chips.map((chip) => html`${chip}`)}</div>
      </div>
      <div class="qlmr-oh-player__controls" role="group" aria-label="${wordsOf(title)}">
        ${button(words[isOpen ? 1 : 0], { size: 'sm', on: toggles(on, isOpen) })}
        ${action}
      </div>
      ${isOpen && html`<section class="qlmr-oh-case__body">${drawBody()}</section>`}
    </article>`;
}

const REPORT_STATUS_TONES: Readonly<Record<string, ChipKind>> = {
  PENDING: 'warn',
  ACTIONED: 'warn',
  RESOLVED: 'ok',
  DISMISSED: 'closed',
} satisfies Record<(typeof ADMIN_REPORT_STATUSES)[number], ChipKind>;

export function reportStatusChip(status: string): Markup | false {
  const tone = ownValue(REPORT_STATUS_TONES, status);
  return tone ? hubChip(status, tone) : hubChip('Unknown status', 'closed');
}

/** For a filter of reports. */
export const REPORT_STATUS_OPTIONS = ADMIN_REPORT_STATUSES.map((value) => ({ value, label: value }));
