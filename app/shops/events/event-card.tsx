/*
 * Draws one event of the list as a card: start date, picture, title with place and chips, and the
 * actions at the side. The card keeps no record of likes; it reports a click on the heart and
 * shows whatever `viewerLiked` it is given next. A linked tournament adds its own chips and action
 * and takes the place of the sign-up count. Only the picture has state, which is why it is a
 * separate component.
 */
import { useState } from 'react';
import { Link } from 'react-router';
import type { FoundEvent } from '#shared/api/shop-events';
import { eventChips, goingLabel, milesLabel } from '#shared/events/event-texts';
import { formatEventWhen } from '#shared/events/event-when';
import { gameLabel } from '#shared/games/catalog';
import { eventRoute } from '#shared/links/place-routes';
import { fallbackGradient } from '#shared/shops/fallback-gradient';
import { initialsOf } from '#shared/shops/shop-texts';
import { eventTimeZone } from '#shared/times/zones';
import { absoluteAssetUrl } from '../../core/api/asset-url';
import { GoButton } from '../../core/kit/buttons/go-button';
import { Icon } from '../../core/kit/icons/icon';
import { SampleBadge } from '../../core/kit/notices/sample-badge';
import { ShopStatusNotice } from '../shop/shop-badges';
import { EventTournamentAction, EventTournamentChips } from './linked-tournament';
import './event-card.css';

interface EventCardProps {
  event: FoundEvent;
  /**
   * Gets the event as this card shows it, so `viewerLiked` is the state before the click. The
   * parent has to pass a changed event for the heart to turn.
   */
  onToggleFavorite: (event: FoundEvent) => void;
}

/** A card in the list of all shops' events. */
export function EventCard({ event, onToggleFavorite }: EventCardProps) {
  const { id, title, shop, shopStatus, tournament, distance, viewerLiked, counts, capacity } = event;
  // Used for both the date and the time on the card, so that they describe the same moment in the
  // same place.
  const zone = eventTimeZone(event, shop);
  // The end is passed as null here and for the time, so a card tells only when the event starts.
  // If there is no result, the date block is left out.
  const day = formatEventWhen(event.startDate, null, zone, 'block');
  // Missing parts are dropped before joining: "Austin" and "TX" give "Austin, TX", while a state
  // alone gives "TX" without a comma. The line with the shop's name and the distance is joined in
  // the same way.
  const place = [shop.city, shop.state].filter(Boolean).join(', ');
  return (
    <li className="qlmr-events__card" data-event-shop={event.shopId}>
      {day && (
        <span className="qlmr-events__date">
          <span>{day.month}</span>
          <b>{day.day}</b>
          <span>{day.weekday}</span>
        </span>
      )}
      <EventPicture event={event} />
      <div className="qlmr-events__what">
        <strong>
          <Link to={eventRoute(id)}>{title}</Link> <SampleBadge isSample={event.isSample} />
        </strong>
        <span>{[shop.name, place, milesLabel(distance)].filter(Boolean).join(' · ')}</span>
        <span className="qlmr-events__chips">
          {shopStatus === 'EMAIL_VERIFIED' && <ShopStatusNotice status={shopStatus} />}
          {eventChips(event).map((label) => (
            <span key={label} className="qlmr-badge">
              {gameLabel(label)}
            </span>
          ))}
          {tournament && <EventTournamentChips tournament={tournament} />}
        </span>
      </div>
      <div className="qlmr-events__side">
        <span className="qlmr-events__time">
          <b>{formatEventWhen(event.startDate, null, zone, 'time')}</b>
          {!tournament && <span>{goingLabel(counts.going, capacity)}</span>}
        </span>
        <button
          type="button"
          className="qlmr-btn qlmr-btn--sm qlmr-events__heart"
          aria-label={viewerLiked ? 'Remove from favorites' : 'Add to favorites'}
          aria-pressed={viewerLiked}
          onClick={() => onToggleFavorite(event)}
        >
          <Icon name="heart" />
        </button>
        {tournament && <EventTournamentAction tournament={tournament} />}
        <GoButton className="qlmr-btn qlmr-btn--sm" to={eventRoute(id)}>
          View Details
        </GoButton>
      </div>
    </li>
  );
}

/**
 * Shows the event's image, or the title's initials on a gradient if there is none. The initials
 * are hidden from screen readers because the title stands next to them.
 */
function EventPicture({ event: { id, title, imageUrl, useShopLogo, shop } }: { event: FoundEvent }) {
  // Set when the browser can't load the image, which swaps it for the initials instead of leaving
  // a broken picture.
  const [isBroken, setBroken] = useState(false);
  // An empty `imageUrl` counts as missing. The shop's logo steps in only if the event has
  // `useShopLogo` set.
  const address = absoluteAssetUrl(imageUrl || (useShopLogo ? shop.logoUrl : null));
  return address && !isBroken ? (
    <img
      className="qlmr-events__picture"
      src={address}
      alt=""
      loading="lazy"
      onError={() => setBroken(true)}
    />
  ) : (
    <span className="qlmr-events__picture" style={{ background: fallbackGradient(id) }} aria-hidden="true">
      <b>{initialsOf(title)}</b>
    </span>
  );
}
