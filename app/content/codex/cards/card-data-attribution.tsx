/*
 * Shows the credit, source, licence and notice for a game's card data, or nothing if the game has
 * no source. The source's name is a link only if `safeHttpUrl` returns an address, and plain text
 * otherwise.
 */
import { cardDataSource } from '#shared/cards/sources';
import { safeHttpUrl } from '../../../core/dom/safe-url';
import { OutsideLink } from '../../../core/kit/outside-link';
import type { CardGameType } from '../../cards/faces/card-drawing';
import './card-data-attribution.css';

/** The source of the card data. */
export function CardDataAttribution({ gameType }: { gameType: CardGameType }) {
  const source = cardDataSource(gameType);
  if (!source) return null;
  const { name, url, licence } = source.dataSource;
  const href = safeHttpUrl(url);
  return (
    <footer className="qlmr-card-source">
      <p>
        {source.credit} | {href ? <OutsideLink href={href}>{name}</OutsideLink> : name} ({licence})
      </p>
      <p>{source.notice}</p>
    </footer>
  );
}
