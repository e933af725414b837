import { attributes, html, type Markup, wordsOf } from '#shared/lib/markup';
import { safeLink } from '#shared/lib/urls';
import type { Content } from './button';
import './list-row.css';

export interface RowOptions {
  /** Tells it from the other rows of its list, so that it goes on as itself when they change. */
  key: string | number;
  date?: { month: string; day: string };
  /** The address of a picture. */
  thumb?: string | null;
  /** Stands where a picture would. */
  icon?: Content;
  title: Content;
  meta?: Content;
  badges?: Content;
  right?: Content;
  action?: Content;
  href?: string | null;
  /** Makes the whole row a button: the attributes that lead to its handler. */
  on?: Markup;
  className?: string;
  /** Attributes by which hosts and their scripts find it. */
  marks?: Readonly<Record<string, unknown>>;
}

/** One of a list of things. */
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
  // Many rows have the same buttons: their group says whose they are.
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
