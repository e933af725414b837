/*
 * Loads and draws the short lists below the composer. News, releases and ad slides are each
 * fetched from a shop path, reduced to plain titles and kept per visit in a map whose keys are the
 * list objects themselves. The messages list is different: it is worked out at each draw from the
 * screens the composer has loaded. Both loading and drawing filter by the viewer's rights, so a
 * list the viewer may not manage is neither requested nor shown.
 */
import { type ApiResult, broughtBy } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import { pageEvents } from '#modules/kit/frame/page-events';
import { shopPath } from '#modules/kit/frame/shop-path';
import { failed, loading } from '#modules/kit/pieces/notices';
import { row } from '#modules/kit/pieces/row';
import { btn, card, pill } from '#modules/store-hub/kit/pieces';
import { can } from '#modules/store-hub/kit/rights';
import type { StoreVisit } from '#modules/store-hub/store-page';
import { epochMsOrNull } from '#shared/lib/dates';
import { html, type Markup } from '#shared/lib/markup';
import { serviceNow } from '#shared/lib/now';
import { list, record, text } from '#shared/lib/reading';
import type { StoreHubPageId } from '#shared/links/store-hub-routes';
import type { ShopAction } from '#shared/permissions/action-labels';
import { composer, loadScreens } from './composer';
import { goTo } from './go-to';

const SHOWN = 5;

/**
 * An empty array means the list loaded and has no entries, which is drawn differently from the two
 * state words.
 */
type Texts = readonly string[] | 'loading' | 'failed';

interface RecentList {
  title: string;
  /** Label for a single entry. */
  kind: string;
  needs: ShopAction;
  /** The page on which they are edited. */
  page: StoreHubPageId;
}

interface LoadedList extends RecentList {
  path: string;
  read(answer: ApiResult): string[] | undefined;
}

const News = record({ announcements: list(record({ title: text })) });
const Releases = record({ releases: list(record({ name: text })) });
const Slides = record({ slides: list(record({ title: text, media: record({ title: text }) })) });

const LISTS: readonly LoadedList[] = [
  {
    title: 'News',
    kind: 'Announcement',
    needs: 'announcements.manage',
    page: 'announcements',
    path: 'announcements',
    read: (answer) => broughtBy(answer, News)?.announcements.map(({ title }) => title),
  },
  {
    title: 'Releases',
    kind: 'Release',
    needs: 'media.manage',
    page: 'announcements',
    path: 'releases',
    read: (answer) => broughtBy(answer, Releases)?.releases.map(({ name }) => name),
  },
  {
    title: 'Ad slides',
    kind: 'Ad slide',
    needs: 'media.manage',
    page: 'media',
    path: 'ad-slides',
    // The number comes from the position in the answer, and the media title wins over the slide's
    // own. A third slide whose media is titled 'Sale' reads 'Slide 3: Sale'; with both titles
    // empty it is just 'Slide 3'.
    read: (answer) =>
      broughtBy(answer, Slides)?.slides.map(({ title, media }, index) =>
        [`Slide ${index + 1}`, media.title || title].filter(Boolean).join(': '),
      ),
  },
];

/**
 * Has no path or reader, since its entries come from the screens and not from a request of its
 * own.
 */
const MESSAGES: RecentList = {
  title: 'Messages showing now',
  kind: 'Message',
  needs: 'screens.manage',
  page: 'screens',
};

const recent = kept((_: StoreVisit) => new Map<RecentList, Texts>());

/** Loads the latest posts. The old lists stay visible meanwhile. */
export async function loadRecent(visit: StoreVisit): Promise<void> {
  const shown = LISTS.filter(({ needs }) => can(visit.viewerCan, needs));
  await Promise.all(
    shown.map(async (list) => {
      const answer = await visit.frame.ask(visit.api('GET', shopPath(visit.shopId, list.path)), list.title);
      // Without an answer the earlier entry stays as it was. An answer that cannot be read
      // replaces it with 'failed', and a list of eight titles is cut to its first five.
      if (answer) recent(visit).set(list, list.read(answer)?.slice(0, SHOWN) ?? 'failed');
    }),
  );
}

/**
 * The messages list depends on the screens, so a retry from any card has to reload those along
 * with the other lists.
 */
const on = pageEvents<StoreVisit>()({
  actions: { 'load-recent': (_, visit) => Promise.all([loadScreens(visit), loadRecent(visit)]) },
});

export const recentEvents = on;

function messagesNow(visit: StoreVisit): Texts {
  const { screens, haveScreensFailed } = composer(visit);
  if (haveScreensFailed) return 'failed';
  return (
    screens?.flatMap(({ name, message }) => {
      // A message without a usable expiry gets infinity and so never ends. One that expires
      // exactly at the current service time already counts as ended.
      const hasEnded =
        (epochMsOrNull(message?.expiresAt ?? null) ?? Number.POSITIVE_INFINITY) <= serviceNow();
      // Returning an empty array lets `flatMap` drop TVs without a current message, so a TV adds
      // one line or none.
      return message?.text && !hasEnded ? [`${name || 'TV'}: ${message.text}`] : [];
    }) ?? 'loading'
  );
}

function drawTexts({ kind, page }: RecentList, texts: Texts): Markup | Markup[] {
  if (texts === 'loading') return loading('Loading...');
  if (texts === 'failed') return failed('Could not load this list.', on.action('load-recent'), 'Try Again');
  if (texts.length === 0) return html`<p class="qlmr-sh-mut">Nothing yet.</p>`;
  return texts.map((title, index) =>
    row({
      key: index,
      title,
      badges: pill('', kind),
      action: btn('Edit or Delete', { small: true, on: goTo(page) }),
    }),
  );
}

export function recentPosts(visit: StoreVisit): Markup {
  const lists = [...LISTS, MESSAGES].filter(({ needs }) => can(visit.viewerCan, needs));
  return html`
    <div class="qlmr-sh-recent" data-key="recent">
      ${lists.map((list) => {
        const texts = list === MESSAGES ? messagesNow(visit) : (recent(visit).get(list) ?? 'loading');
        const isList = typeof texts !== 'string' && texts.length > 0;
        return card(drawTexts(list, texts), { title: list.title, isFlush: isList, key: list.title });
      })}
    </div>`;
}
