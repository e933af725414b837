/*
 * Shows the general feed as a card: a ticker on top, then the announcements, news and events as
 * lists. The feed and the local events come from two cached hooks, and `buildTickerItems` merges
 * them for the ticker, while the lists read the feed directly. A ticker item that carries a post
 * hands it back through `onOpenPost`, and the dialog stays open until `openPost` is null again.
 * With nothing to show there is no card at all.
 */
import { useState } from 'react';
import { Link } from 'react-router';
import type { Announcement, FeedEvent, NewsItem } from '#shared/api/home-feed';
import { safeHttpUrl } from '../../core/dom/safe-url';
import { AsideCard } from '../../core/kit/cards/aside-card';
import { Icon } from '../../core/kit/icons/icon';
import { OutsideLink } from '../../core/kit/outside-link';
import { eventDayLabel, shortDateLabel } from './feed-dates';
import { FeedPostModal } from './feed-post-modal';
import { useHomeFeed, useLocalEvents } from './home-feed';
import { buildTickerItems } from './ticker-items';
import { UpdatesTicker } from './updates-ticker';
import './feed-aside-card.css';

export function FeedAsideCard() {
  const feed = useHomeFeed();
  const items = buildTickerItems(feed, useLocalEvents());
  // Set just from the ticker, whose items carry a post only if the news item has no link.
  const [openPost, setOpenPost] = useState<NewsItem | null>(null);
  // `feed` is null before the first answer. The empty defaults let local events appear in the
  // ticker even then.
  const { announcements = [], news = [], events = [] } = feed ?? {};
  // The general events can be missing from `items`, because local ones replace them there.
  if (items.length + events.length === 0) return null;
  return (
    <AsideCard title="Quavern Feed" accent="gold" icon={<Icon name="flame" />}>
      {items.length > 0 && (
        // The key starts with the first page again when the news change.
        <UpdatesTicker
          key={items.map(({ text }) => text).join('\n')}
          items={items}
          onOpenPost={setOpenPost}
        />
      )}
      {announcements.length > 0 && <AnnouncementList announcements={announcements} />}
      {news.length > 0 && <NewsList news={news} />}
      {events.length > 0 && <FeedEventsList events={events} />}
      {openPost && <FeedPostModal post={openPost} onClose={() => setOpenPost(null)} />}
    </AsideCard>
  );
}

function AnnouncementList({ announcements }: { announcements: Announcement[] }) {
  return (
    <ul className="qlmr-feed-card">
      {announcements.map(({ id, title, pinned, body, link }) => (
        <li key={id}>
          <h3>
            {title} {pinned && <span className="qlmr-badge qlmr-badge--gold">Pinned</span>}
          </h3>
          <p>{body}</p>
          <LearnMore link={link} />
        </li>
      ))}
    </ul>
  );
}

/**
 * Draws nothing if the link is missing or `safeHttpUrl` does not accept it.
 */
function LearnMore({ link }: { link?: string }) {
  const url = safeHttpUrl(link);
  return url && <OutsideLink href={url}>Learn more →</OutsideLink>;
}

/** The headlines. One at a time can be expanded. */
function NewsList({ news }: { news: NewsItem[] }) {
  // Holds an id and not a position, so the same headline stays open if the news are reordered.
  const [openId, setOpenId] = useState<string | null>(null);
  return (
    <ul className="qlmr-feed-card">
      {news.map(({ id, title, body, publishedAt }) => {
        const isOpen = id === openId;
        return (
          <li key={id}>
            <button
              type="button"
              className="qlmr-feed-card__headline"
              aria-expanded={isOpen}
              onClick={() => setOpenId(isOpen ? null : id)}
            >
              <time dateTime={publishedAt}>{shortDateLabel(publishedAt)}</time>
              {title}
            </button>
            {isOpen && <p>{body}</p>}
          </li>
        );
      })}
    </ul>
  );
}

/**
 * Lists the events of the general feed, even while the ticker shows local ones instead.
 */
function FeedEventsList({ events }: { events: FeedEvent[] }) {
  return (
    <section className="qlmr-feed-card">
      <header>
        <h3>Upcoming Events</h3>
        <Link to="/local-shops">View all →</Link>
      </header>
      <ul>
        {events.map((event) => (
          <li key={event.id}>
            <strong>{event.title}</strong>
            {[eventDayLabel(event), placeOf(event)].map((part) => part && ` · ${part}`)}
          </li>
        ))}
      </ul>
    </section>
  );
}

/**
 * Leaves out what is missing: "The Copper Die" and "Oslo" give "The Copper Die, Oslo", a city
 * alone gives "Oslo". With neither the result is "", which the list above drops together with its
 * " · ".
 */
const placeOf = ({ shopName, city }: FeedEvent) => [shopName, city].filter(Boolean).join(', ');
