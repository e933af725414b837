import { useState } from 'react';
import { Link } from 'react-router';
import type { NewsItem } from '#shared/api/home-feed';
import { TurnButton } from '../../core/kit/buttons/turn-button';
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
  const lastPage = Math.ceil(items.length / TICKER_PAGE_SIZE) - 1;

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
          <TurnButton
            className="qlmr-btn qlmr-btn--ghost qlmr-btn--sm qlmr-btn--icon"
            aria-label="Previous page"
            isAtEnd={page === 0}
            onTurn={() => setPage(page - 1)}
          >
            ‹
          </TurnButton>
          <span aria-live="polite">
            {page + 1} / {lastPage + 1}
          </span>
          <TurnButton
            className="qlmr-btn qlmr-btn--ghost qlmr-btn--sm qlmr-btn--icon"
            aria-label="Next page"
            isAtEnd={page === lastPage}
            onTurn={() => setPage(page + 1)}
          >
            ›
          </TurnButton>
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
