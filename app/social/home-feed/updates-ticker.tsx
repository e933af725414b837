import { useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { Link } from 'react-router';
import type { NewsItem } from '#shared/api/home-feed';
import { OutsideLink } from '../../core/kit/outside-link';
import type { TickerItem } from './ticker-items';
import './updates-ticker.css';

const TICKER_PAGE_SIZE = 4;

interface UpdatesTickerProps {
  items: readonly TickerItem[];
  onOpenPost: (post: NewsItem) => void;
}

export function UpdatesTicker({ items, onOpenPost }: UpdatesTickerProps) {
  const [page, setPage] = useState(0);
  const previous = useRef<HTMLButtonElement>(null);
  const next = useRef<HTMLButtonElement>(null);
  const lastPage = Math.ceil(items.length / TICKER_PAGE_SIZE) - 1;

  const turnTo = (wanted: number) => {
    // At either end, the button that was pressed can't be pressed again, but only now the other one can.
    flushSync(() => setPage(wanted));
    if (wanted === 0) next.current?.focus();
    if (wanted === lastPage) previous.current?.focus();
  };
  return (
    <section className="qlmr-ticker" aria-label="Latest updates">
      <ul className="qlmr-ticker__track">
        {items.slice(page * TICKER_PAGE_SIZE, (page + 1) * TICKER_PAGE_SIZE).map((item) => (
          <li key={item.key} className="qlmr-ticker__item">
            <ItemLine item={item} onOpenPost={onOpenPost} />
          </li>
        ))}
      </ul>
      {lastPage > 0 && (
        <div className="qlmr-feedpager">
          <button
            ref={previous}
            type="button"
            className="qlmr-btn qlmr-btn--ghost qlmr-btn--sm qlmr-btn--icon"
            aria-label="Previous page"
            disabled={page === 0}
            onClick={() => turnTo(page - 1)}
          >
            ‹
          </button>
          <span aria-live="polite">
            {page + 1} / {lastPage + 1}
          </span>
          <button
            ref={next}
            type="button"
            className="qlmr-btn qlmr-btn--ghost qlmr-btn--sm qlmr-btn--icon"
            aria-label="Next page"
            disabled={page === lastPage}
            onClick={() => turnTo(page + 1)}
          >
            ›
          </button>
        </div>
      )}
    </section>
  );
}

interface ItemLineProps {
  item: TickerItem;
  onOpenPost: (post: NewsItem) => void;
}

function ItemLine({ item: { kind, tag, text, path, url, post }, onOpenPost }: ItemLineProps) {
  const line = (
    <>
      {tag && <span className="qlmr-badge qlmr-badge--gold">{tag}</span>} <strong>{kind}:</strong> {text}
    </>
  );
  if (path) return <Link to={path}>{line}</Link>;
  if (url) return <OutsideLink href={url}>{line}</OutsideLink>;
  if (!post) return line;
  return (
    <button type="button" aria-haspopup="dialog" onClick={() => onOpenPost(post)}>
      {line}
    </button>
  );
}
