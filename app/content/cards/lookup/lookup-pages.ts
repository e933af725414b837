import { useState } from 'react';
import { clamp } from '#shared/lib/numbers';
import { CARD_LOOKUP_PAGE_SIZE } from '../catalog/card-catalog';

export function pageCount(total: number): number {
  return Math.max(1, Math.ceil(total / CARD_LOOKUP_PAGE_SIZE));
}

/** The page, limited to the existing ones. */
export function clampPage(page: number, total: number): number {
  return clamp(Math.floor(page), 1, pageCount(total));
}

export function pageSlice<T>(list: readonly T[], page: number): T[] {
  const end = clampPage(page, list.length) * CARD_LOOKUP_PAGE_SIZE;
  return list.slice(end - CARD_LOOKUP_PAGE_SIZE, end);
}

/** The current page of a list that can become shorter, e.g. when cards are unpinned. */
export function useListPage(total: number) {
  const [wanted, turnTo] = useState(1);
  const page = clampPage(wanted, total);
  if (page !== wanted) turnTo(page);
  return { page, turnTo };
}
