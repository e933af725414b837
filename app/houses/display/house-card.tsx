/*
 * Lays out one House as a list item: the banner with its ribbon and badge, then the shield, name
 * and meta line, then the caller's text, the game chips and the foot. What differs between lists
 * comes in as nodes from the caller, and the rest is read from the House itself. The name links to
 * the House, while further buttons are up to the foot.
 */
import type { ReactNode } from 'react';
import type { HouseRow } from '#shared/api/houses';
import { houseGames } from '#shared/houses/house-games';
import { houseRoute } from '#shared/links/place-routes';
import { GoButton } from '../../core/kit/buttons/go-button';
import { SampleBadge } from '../../core/kit/notices/sample-badge';
import { HouseGameChips } from './house-badges';
import { HouseBanner } from './house-banner';
import { HouseShield } from './house-shield';
import './house-card.css';

/**
 * A House with five games shows three chips and "+2".
 */
const GAMES_SHOWN = 3;

interface HouseCardProps {
  house: HouseRow;
  /** Shown on the right of the picture. */
  badge?: ReactNode;
  /**
   * Placed inside a paragraph, so it should be text or inline elements, not blocks.
   */
  meta: ReactNode;
  /** More text below, where there is room. */
  children?: ReactNode;
  /** The buttons. */
  foot: ReactNode;
}

/** A House in a list. */
export function HouseCard({ house, badge, meta, children, foot }: HouseCardProps) {
  // The root is a list item, so the caller has to put the card inside a list element.
  return (
    <li className="qlmr-house-card">
      <div className="qlmr-house-card__art">
        <HouseBanner house={house} className="qlmr-house-card__banner" />
        {house.recruiting && (
          <span className="qlmr-house-card__ribbon qlmr-house-pill qlmr-house-pill--recruiting">
            Recruiting
          </span>
        )}
        {badge}
      </div>
      <div className="qlmr-house-card__body">
        <div className="qlmr-house-card__head">
          <span className="qlmr-house-card__shield">
            <HouseShield house={house} size="sm" />
          </span>
          <div>
            <p className="qlmr-house-card__name">
              <GoButton to={houseRoute(house.id)}>{house.name}</GoButton>{' '}
              <SampleBadge isSample={house.isSample} />
            </p>
            <p className="qlmr-house-card__meta">{meta}</p>
          </div>
        </div>
        {children}
        <div className="qlmr-house-card__games">
          <HouseGameChips games={houseGames(house)} max={GAMES_SHOWN} />
        </div>
        <div className="qlmr-house-card__foot">{foot}</div>
      </div>
    </li>
  );
}
