function pagesBetween(first: number, last: number): number[] {
  return Array.from({ length: last - first + 1 }, (_, index) => first + index);
}

/**
 * The page numbers a pager shows: the first, the last and a window around the current one. "gap" replaces two or more
 * pages; a single page is shown, because it needs no more room than a gap.
 */
export function pageList(current: number, total: number, window = 5): (number | 'gap')[] {
  const last = Math.max(1, Math.floor(total));
  const width = Math.max(1, Math.floor(window));
  if (last <= width + 2) return pagesBetween(1, last);

  const page = Math.min(last, Math.max(1, Math.floor(current)));
  const end = Math.min(last, Math.max(1, page - Math.floor(width / 2)) + width - 1);
  const start = Math.max(1, end - width + 1);
  const pages = [...new Set([1, ...pagesBetween(start, end), last])];

  return pages.flatMap((next, index) => {
    const skipped = next - (pages[index - 1] ?? 0) - 1;
    if (skipped === 0) return [next];
    return [skipped === 1 ? next - 1 : 'gap', next];
  });
}
