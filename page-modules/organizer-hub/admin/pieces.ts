import { hostRules } from '#modules/kit/frame/host-rules';
import { button, type Content } from '#modules/kit/pieces/button';
import { type TextFieldOptions, textArea, textField } from '#modules/kit/pieces/fields';
import { icon } from '#modules/kit/pieces/icon';
import type { Visit } from '#modules/organizer-hub/hub';
import { type ChipKind, hubChip } from '#modules/organizer-hub/hub-pieces';
import type { AdminPlayerRef } from '#shared/api/admin-players';
import { ADMIN_REPORT_STATUSES } from '#shared/api/admin-reports';
import { attributes, html, type Markup, wordsOf } from '#shared/lib/markup';
import { ownValue } from '#shared/lib/records';

/** The player's name as a link to the profile, or as text if the account was deleted. */
export function hubPlayerLinkHtml({ host }: Visit, { id, displayName }: AdminPlayerRef): Content {
  const name = hostRules.displayPlayerName(displayName);
  const address = id !== '' && !hostRules.isDeletedPlayerName(displayName) && host.link('playerProfile', id);
  return address ? html`<a href="${address}">${name}</a>` : name;
}

/** A text field with an id that hosts and their scripts rely on. With `rows` it is a text area. */
export function adminField({ rows, control, ...given }: TextFieldOptions & { rows?: number }): Markup {
  const look = { ...given, id: `qlmr-oh-ad-${given.name}` };
  const own = { autocomplete: 'off', ...control };
  return rows ? textArea({ ...look, control: { rows, ...own } }) : textField({ ...look, control: own });
}

/**
 * Attributes of a button that expands and collapses something. `aria-expanded` also makes the frame ignore the second
 * click of a double click.
 */
export function toggles(on: Markup, isOpen: boolean): Markup {
  return html`${on}${attributes({ 'aria-expanded': String(isOpen) })}`;
}

/** A row that expands to show the details of a case. */
export interface CaseOptions {
  key: string;
  title: Content;
  meta: Content;
  /** Short details below the title. */
  facts?: readonly Content[];
  status: Content;
  isOpen: boolean;
  /** Connects the row to the handler that expands and collapses it. */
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
  /** Shown below the title. */
  about: Content;
  /** Label of the button, for both states. */
  words: readonly [open: string, close: string];
  /** Shown beside that button. */
  action?: Content;
}

/** Like `CaseOptions`, but with a separate button that expands the row. */
export function foldedRow(options: FoldedOptions, drawBody: () => Content): Markup {
  const { key, title, about, words, isOpen, on, action } = options;
  return html`
    <article class="qlmr-oh-player" data-key="${key}">
      <div class="qlmr-oh-player__about">
        <b>${title}</b>
        ${about}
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

/** The options of a status filter. */
export const REPORT_STATUS_OPTIONS = ADMIN_REPORT_STATUSES.map((value) => ({ value, label: value }));
