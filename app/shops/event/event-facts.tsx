/*
 * Renders the descriptive parts of an event page: a header with picture, date and host, a panel
 * with price, seats and prizes, and a panel with games, format and bans. Each of the three takes
 * the same detail object and derives its texts anew on every render. Badge texts from all of them
 * go through `Chips`, which drops repeats. The only things remembered between renders are whether
 * the header picture failed to load and the hero names, which arrive later than the event itself.
 */
import { useState } from 'react';
import { Link } from 'react-router';
import type { PublicEventDetail } from '#shared/api/shop-events';
import { bannedCardNames, eventChips, eventFormatRows, parsePrizeLines } from '#shared/events/event-texts';
import { formatEventWhen } from '#shared/events/event-when';
import { gameLabel } from '#shared/games/catalog';
import { shopRoute } from '#shared/links/place-routes';
import { priceLabel } from '#shared/organizer/event-labels';
import { fallbackGradient } from '#shared/shops/fallback-gradient';
import { eventTimeZone } from '#shared/times/zones';
import { heroDisplayName } from '#shared/tournament/matches/hero-names';
import { absoluteAssetUrl } from '../../core/api/asset-url';
import { useAnswer } from '../../core/async/use-answer';
import { Panel } from '../../core/kit/layout/panel';
import { SampleBadge } from '../../core/kit/notices/sample-badge';
import { TournamentUnratedChip } from '../events/linked-tournament';
import { fetchHeroNames } from './event-requests';

interface DetailProps {
  detail: PublicEventDetail;
}

export function EventHeader({ detail: { event, shop } }: DetailProps) {
  const [isBroken, setBroken] = useState(false);
  // The date block, the weekday and the time all use this one zone, so the parts of the header
  // can't disagree about the day.
  const zone = eventTimeZone(event, shop);
  const day = formatEventWhen(event.startDate, event.endDate, zone, 'block');
  // The long form is used only for the part before its first comma: a text like "Friday, March 6"
  // would give "Friday". An empty text gives an empty weekday, which empties `when` as well, so no
  // lone separator appears before the shop's name.
  const [weekday] = formatEventWhen(event.startDate, null, zone, 'long').split(',');
  const when = weekday && `${weekday} · ${formatEventWhen(event.startDate, event.endDate, zone, 'time')}`;
  // The event's own picture comes first, and the shop's logo is used only if the event asks for
  // it. `||` makes an empty `imageUrl` count as none. Without a picture, or after it fails to
  // load, the gradient behind it remains.
  const picture = absoluteAssetUrl(event.imageUrl || (event.useShopLogo ? shop.logoUrl : null));
  return (
    <header className="qlmr-shop__hero" style={{ background: fallbackGradient(event.id) }}>
      {picture && !isBroken && (
        <img className="qlmr-shop__banner" src={picture} alt="" onError={() => setBroken(true)} />
      )}
      <div className="qlmr-shop__head">
        {day && (
          <span className="qlmr-event__date">
            <span>{day.month}</span>
            <b>{day.day}</b>
          </span>
        )}
        <div>
          <h1>
            {event.title} <SampleBadge isSample={event.isSample} />
          </h1>
          <p>
            {when && `${when} · `}
            {shop.id ? (
              <Link className="qlmr-event__shop" to={shopRoute(shop.id)}>
                {shop.name}
              </Link>
            ) : (
              shop.name
            )}
          </p>
          <p className="qlmr-shop__badges">
            <Chips texts={eventChips(event).map(gameLabel)} />
            {event.tournament && <TournamentUnratedChip tournament={event.tournament} />}
          </p>
        </div>
      </div>
    </header>
  );
}

/**
 * The texts serve as React keys, so they have to be unique; the set keeps the first of equal texts
 * and their order. `ban` ends up in `data-ban`, and the attribute is left out when it is
 * undefined.
 */
function Chips({ texts, ban }: { texts: readonly string[]; ban?: 'hero' | 'card' }) {
  return [...new Set(texts)].map((text) => (
    <span key={text} className="qlmr-badge" data-ban={ban}>
      {text}
    </span>
  ));
}

export function EntryPanel({ detail: { event } }: DetailProps) {
  const { tournament, capacity } = event;
  // Compared with null rather than tested for truth, so a capacity of 0 still reads "Max players:
  // 0". With a linked tournament the text is empty and gets filtered out before the chips are
  // drawn.
  const seats = !tournament && capacity !== null ? `Max players: ${capacity}` : '';
  // A prize without a place is labelled by its position in this list, so the third row shows "#3".
  const prizes = parsePrizeLines(event.prizes);
  return (
    <Panel title="Entry & prizes">
      <p className="qlmr-event__row">
        <Chips texts={[priceLabel(event), seats].filter(Boolean)} />
      </p>
      {prizes.length === 0 && <p className="qlmr-shop__quiet">No prizes listed.</p>}
      <dl className="qlmr-shop__facts">
        {prizes.map(({ place, text }, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: prizes may be equal.
          <div key={index}>
            <dt>{place || `#${index + 1}`}</dt>
            <dd>{text}</dd>
          </div>
        ))}
      </dl>
    </Panel>
  );
}

/** Hero slug → name; null until loaded. */
function useEncyclopediaNames(isNeeded: boolean) {
  // The key is null when the event bans no heroes, as there is then no slug to find a name for.
  return useAnswer(isNeeded ? 'names' : null, fetchHeroNames).answer;
}

export function FormatPanel({ detail: { event } }: DetailProps) {
  const { games, bannedHeroes } = event;
  // Stays above the early return below, because React needs the same hooks to run on every render.
  const names = useEncyclopediaNames(bannedHeroes.length > 0);
  const played = [...games.map(gameLabel), ...eventFormatRows(event)];
  // `as const` keeps `ban` as the literals 'hero' and 'card', which `Chips` requires; a plain
  // string would not fit its prop. The same value is the key of each block.
  const bans = [
    { ban: 'hero', title: 'Banned heroes', texts: bannedHeroes.map((slug) => heroDisplayName(slug, names)) },
    { ban: 'card', title: 'Banned cards', texts: bannedCardNames(event.bannedCards) },
  ] as const;
  // A single banned card is enough to keep the panel. Ban lists that are empty are then skipped
  // one by one, so no subtitle stands without chips.
  if (played.length === 0 && bans.every(({ texts }) => texts.length === 0)) return null;
  return (
    <Panel title="Format & bans">
      <p className="qlmr-event__row">
        <Chips texts={played} />
      </p>
      {bans
        .filter(({ texts }) => texts.length > 0)
        .map(({ ban, title, texts }) => (
          <div key={ban}>
            <h3 className="qlmr-event__subtitle">{title}</h3>
            <p className="qlmr-event__row">
              <Chips texts={texts} ban={ban} />
            </p>
          </div>
        ))}
    </Panel>
  );
}
