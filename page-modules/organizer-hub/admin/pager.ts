import { button } from '#modules/kit/pieces/button';
import type { Visit } from '#modules/organizer-hub/hub';
import { html, type Markup } from '#shared/lib/markup';
import { isDeciding } from './decision';

/** A list that is shown in pages. */
export interface Paged {
  page: number;
  total: number;
}

export type Direction = 'prev' | 'next';

export function pageCount({ total }: Pick<Paged, 'total'>, perPage: number): number {
  return Math.ceil(total / perPage);
}

/**
 * Goes to the previous or next page and returns whether that was possible. It isn't while an action on the current page
 * is running.
 */
export function stepPage(visit: Visit, list: Paged, perPage: number, dir: Direction): boolean {
  const page = list.page + (dir === 'prev' ? -1 : 1);
  if (page < 1 || page > pageCount(list, perPage) || isDeciding(visit)) return false;
  list.page = page;
  return true;
}

/** The paging buttons, or null if there is only one page. `on` connects them to their handler. */
export function adminPager(list: Paged, perPage: number, on: (dir: Direction) => Markup): Markup | null {
  const { page } = list;
  const pages = pageCount(list, perPage);
  if (pages <= 1) return null;
  return html`
    <div class="qlmr-oh-pager">
      ${button('Prev', { size: 'sm', isAtEnd: page <= 1, on: on('prev') })}
      <span>${page} / ${pages}</span>
      ${button('Next', { size: 'sm', isAtEnd: page >= pages, on: on('next') })}
    </div>`;
}
