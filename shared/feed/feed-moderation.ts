import { groupBy } from '#shared/lib/lists';
import { isRecord, type UnknownRecord } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import { includesAction } from '#shared/organizer/actions';

/** The groups in the moderators' view of a feed. */
export const FEED_FILTERS = [
  { id: 'pinned', label: 'Pinned' },
  { id: 'hidden', label: 'Hidden' },
  { id: 'locked', label: 'Locked' },
  { id: 'recent', label: 'Recent' },
] as const;

/** A flag of a post, the permission to change it, and the actions that set and clear it. */
const HIDDEN = { flag: 'hidden', right: 'moderate', set: 'hide', clear: 'unhide' } as const;
const PINNED = { flag: 'pinned', right: 'pin', set: 'pin', clear: 'unpin' } as const;
const LOCKED = { flag: 'commentsLocked', right: 'pin', set: 'lock', clear: 'unlock' } as const;
const POST_FLAGS = [HIDDEN, PINNED, LOCKED] as const;

type Flag = (typeof POST_FLAGS)[number];

export type FeedAction = Flag['set'] | Flag['clear'] | 'delete';
export type FeedPostPatch = Partial<Record<Flag['flag'], boolean>>;

export function feedConsoleVisible(permissions: unknown): boolean {
  return includesAction(permissions, 'feed.moderate') || includesAction(permissions, 'feed.pin');
}

export type FeedFilter = (typeof FEED_FILTERS)[number];

export interface FeedGroup<Post = UnknownRecord> {
  id: FeedFilter['id'];
  label: string;
  posts: Post[];
}

function groupOf({ hidden, pinned, commentsLocked }: UnknownRecord): FeedFilter['id'] {
  if (hidden === true) return 'hidden';
  if (pinned === true) return 'pinned';
  return commentsLocked === true ? 'locked' : 'recent';
}

/** Groups the posts for moderators. Each post is in exactly one group. */
export function feedModerationGroups<Post extends object>(posts: readonly Post[]): FeedGroup<Post>[];
export function feedModerationGroups(posts: unknown): FeedGroup[];
export function feedModerationGroups(posts: unknown): FeedGroup[] {
  const usable = Array.isArray(posts) ? posts.filter(isRecord).filter(({ id }) => textOf(id) !== '') : [];
  const groups = groupBy(usable, groupOf);
  return FEED_FILTERS.flatMap(({ id, label }) => {
    const group = groups.get(id);
    return group ? [{ id, label, posts: group }] : [];
  });
}

function actionsOn(item: unknown, flags: readonly Flag[]): FeedAction[] {
  if (!isRecord(item)) return [];
  const may = (right: string) => includesAction(item.viewerCan, right);
  const actions: FeedAction[] = flags
    .filter(({ right }) => may(right))
    .map(({ flag, set, clear }) => (item[flag] === true ? clear : set));
  return may('delete') ? [...actions, 'delete'] : actions;
}

/** The actions that the viewer may perform on a post, in the order of the buttons. */
export function feedPostActions(post: unknown): FeedAction[] {
  return actionsOn(post, POST_FLAGS);
}

export function feedCommentActions(comment: unknown): FeedAction[] {
  return actionsOn(comment, [HIDDEN]);
}

/** The request body for an action. Null for "delete", which is a separate request. */
export function feedPostPatch(action: unknown): FeedPostPatch | null {
  const changed = POST_FLAGS.find(({ set, clear }) => action === set || action === clear);
  return changed ? { [changed.flag]: action === changed.set } : null;
}
