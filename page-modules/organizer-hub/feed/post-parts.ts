/*
 * Small pieces that the list and the open post share, so that both show the same author line,
 * flags and paging button. They depend only on their arguments and the host's rules.
 */
import { hostRules } from '#modules/kit/frame/host-rules';
import { button, buttonRow } from '#modules/kit/pieces/button';
import { hubChip } from '#modules/organizer-hub/hub-pieces';
import { relativeTimeShort } from '#modules/organizer-hub/hub-texts';
import type { FeedComment, FeedPost } from '#shared/api/feeds';
import type { Markup } from '#shared/lib/markup';
import type { Pages } from './feed-pages';

export const FEED_PANEL_PARTS = { head: 'qlmr-oh-panelhead', title: 'qlmr-oh-h2' };

/** Author and time. */
export function byline({ author, createdAt }: FeedPost | FeedComment): string {
  // An empty display name becomes "Someone". An empty time is filtered out below, so no separator
  // is left dangling.
  const name = hostRules.displayPlayerName(author.displayName) || 'Someone';
  return [name, relativeTimeShort(createdAt)].filter(Boolean).join(' · ');
}

export function flagChips({ pinned, hidden, commentsLocked }: FeedPost): (Markup | false)[] {
  return [
    pinned && hubChip('Pinned', 'open'),
    hidden && hubChip('Hidden', 'warn'),
    commentsLocked && hubChip('Comments locked', 'closed'),
  ];
}

export function loadMoreBar({ next, isLoading }: Pages<unknown>, on: Markup): Markup | false {
  const label = isLoading ? 'Loading…' : 'Load more';
  // A `next` of null means that there are no further pages, and no button is drawn.
  return next !== null && buttonRow(button(label, { accent: 'cyan', disabled: isLoading, on }));
}
