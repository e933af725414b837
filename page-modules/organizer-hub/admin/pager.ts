import { button } from '#modules/kit/pieces/button';
import type { Visit } from '#modules/organizer-hub/hub';
import { html, type Markup } from '#shared/lib/markup';
import { isDeciding } from './decision';

/** One of several pages of a list. */
export interface Paged {
  page: number;
  total: number;
}

export type Direction = 'prev' | 'next';

export function pageCount({ total }: Pick<Paged, 'total'>, perPage: number): number {
  return Math.ceil(total / perPage);
}

/** Turns to the page before or after, and answers whether there is one. What is being changed stays in view. */
export function stepPage(visit: Visit, list: Paged, perPage: number, dir: Direction): boolean {
  const page = list.page + (dir === 'prev' ? -1 : 1);
  if (page < 1 || page > pageCount(list, perPage) || isDeciding(visit)) return false;
  list.page = page;
  return true;
}

/** Leads through the pages; nothing where there is one. `on` leads to what turns them. */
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
