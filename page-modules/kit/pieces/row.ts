import { attributes, html, type Markup, wordsOf } from '#shared/lib/markup';
import { safeLink } from '#shared/lib/urls';
import type { Content } from './button';
import './list-row.css';

export interface RowOptions {
  /** Identifies the row in its list, so that redraws keep its state when rows are added or removed. */
  key: string | number;
  date?: { month: string; day: string };
  /** URL of a picture. */
  thumb?: string | null;
  /** Shown instead of a picture. */
  icon?: Content;
  title: Content;
  meta?: Content;
  badges?: Content;
  right?: Content;
  action?: Content;
  href?: string | null;
  /** Makes the whole row a button and connects it to its handler. */
  on?: Markup;
  className?: string;
  /** Further attributes for hosts and their scripts. */
  marks?: Readonly<Record<string, unknown>>;
}

/** An entry of a list. */
export function row(options: RowOptions): Markup {
  const {
    key,
    date,
    thumb,
    icon,
    title,
    meta,
    badges,
    right,
    action,
    href,
    on,
    className,
    marks = {},
  } = options;
  const address = safeLink(href);
  // The buttons have the same labels in every row, so name the group after the row's title.
  const group = (right || action) && html` role="group" aria-label="${wordsOf(title)}"`;
  return html`
    <div class="qlmr-listrow${className && ` ${className}`}" data-key="${key}"${attributes(marks)}${group}>
      ${
        date &&
        html`
          <div class="qlmr-listrow__date">
            <span class="qlmr-listrow__date-m">${date.month}</span>
            <span class="qlmr-listrow__date-d">${date.day}</span>
          </div>`
      }
      ${thumb && html`<img class="qlmr-listrow__thumb" src="${thumb}" alt="" loading="lazy">`}
      ${icon && html`<span class="qlmr-listrow__icon">${icon}</span>`}
      <div class="qlmr-listrow__meta">
        ${
          on
            ? html`<button type="button" class="qlmr-listrow__title"${on}>${title}</button>`
            : address
              ? html`<a class="qlmr-listrow__title" href="${address}"${/^http/i.test(address) && html` target="_blank" rel="noopener"`}>${title}</a>`
              : html`<span class="qlmr-listrow__title">${title}</span>`
        }
        ${meta && html`<div class="qlmr-listrow__org">${meta}</div>`}
        ${badges && html`<div class="qlmr-listrow__badges">${badges}</div>`}
      </div>
      ${(right || action) && html`<div class="qlmr-listrow__right">${right}${action}</div>`}
    </div>`;
}
