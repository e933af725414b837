/*
 * Shows the items four at a time, with buttons to turn the page if there is more than one. Each
 * item is drawn as an internal link button, an outside link, a button that opens its post, or
 * plain text, depending on its target. The page is the only state, and turning it also takes care
 * of the keyboard focus.
 */
import { useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import type { NewsItem } from '#shared/api/home-feed';
import { classNames } from '#shared/lib/class-names';
import { GoButton } from '../../core/kit/buttons/go-button';
import { OutsideLink } from '../../core/kit/outside-link';
import type { TickerItem } from './ticker-items';
import './updates-ticker.css';

const TICKER_PAGE_SIZE = 4;
const PAGER_BUTTON = 'qlmr-feedpager__btn qlmr-btn qlmr-btn--ghost qlmr-btn--sm qlmr-btn--icon';

interface UpdatesTickerProps {
  items: readonly TickerItem[];
  onOpenPost: (post: NewsItem) => void;
}

export function UpdatesTicker({ items, onOpenPost }: UpdatesTickerProps) {
  // Not adjusted when `items` changes. The caller has to give a new key for other items, as
  // `FeedAsideCard` does, or the page could lie beyond the end.
  const [page, setPage] = useState(0);
  // Counted from 0: 8 items give 1, 9 items give 2. Without items it is -1, and the pager is
  // hidden as for a single page.
  const lastPage = Math.ceil(items.length / TICKER_PAGE_SIZE) - 1;
  const pager = useRef<HTMLDivElement>(null);
  // On the first and last page the clicked button is disabled, so focus the other one.
  const turn = (to: number) => {
    // Renders at once, so that the query below sees the new `disabled` attributes. Otherwise it
    // could find the clicked button still enabled and focus that one.
    flushSync(() => setPage(to));
    if (to === 0 || to === lastPage)
      pager.current?.querySelector<HTMLElement>('button:not([disabled])')?.focus();
  };

  return (
    <section className="qlmr-ticker" aria-label="Latest updates">
      <ul className="qlmr-ticker__track">
        {items.slice(page * TICKER_PAGE_SIZE, (page + 1) * TICKER_PAGE_SIZE).map((item) => (
          <li
            key={item.key}
            className={classNames('qlmr-ticker__item', leadsOn(item) && 'qlmr-ticker__item--link')}
          >
            <ItemLine item={item} onOpenPost={onOpenPost} />
          </li>
        ))}
      </ul>
      {lastPage > 0 && (
        <div ref={pager} className="qlmr-feedpager">
          <button
            type="button"
            className={PAGER_BUTTON}
            aria-label="Previous page"
            disabled={page === 0}
            onClick={() => turn(page - 1)}
          >
            ‹
          </button>
          <span className="qlmr-feedpager__count" aria-live="polite">
            {page + 1} / {lastPage + 1}
          </span>
          <button
            type="button"
            className={PAGER_BUTTON}
            aria-label="Next page"
            disabled={page === lastPage}
            onClick={() => turn(page + 1)}
          >
            ›
          </button>
        </div>
      )}
    </section>
  );
}

/**
 * Tests the same three fields as `ItemLine`, so an item gets the link style exactly when it can be
 * clicked. A new kind of target has to be added to both.
 */
const leadsOn = ({ path, url, post }: TickerItem) => Boolean(path || url || post);

interface ItemLineProps {
  item: TickerItem;
  onOpenPost: (post: NewsItem) => void;
}

/**
 * The order of the checks decides for an item with several targets: with both a path and a URL,
 * the path wins and the player stays in the client.
 */
function ItemLine({ item: { kind, tag, text, path, url, post }, onOpenPost }: ItemLineProps) {
  const line = (
    <>
      {tag && <span className="qlmr-ticker__tag qlmr-badge qlmr-badge--gold">{tag}</span>}{' '}
      <strong>{kind}:</strong> {text}
    </>
  );
  if (path) return <GoButton to={path}>{line}</GoButton>;
  if (url) return <OutsideLink href={url}>{line}</OutsideLink>;
  if (!post) return line;
  return (
    <button type="button" aria-haspopup="dialog" onClick={() => onOpenPost(post)}>
      {line}
    </button>
  );
}
