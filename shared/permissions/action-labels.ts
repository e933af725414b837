/** The label of an action in the permission editor, and the group that lists it. */
export interface ActionLabel {
  /**
   * Text for display, not an identifier: `MANAGE_STAFF` labels 'members.promote' of Houses as well
   * as 'staff.manage' of shops and tournaments. For an action that its domain doesn't list,
   * `actionLabel` is expected to give the key itself as the label.
   */
  label: string;
  /**
   * Actions of one group need not be adjacent: for Houses, 'code.view' and 'code.rotate' belong to
   * Invites but stand after actions of other groups. Code that builds sections must collect by
   * group instead of starting a new one at each change.
   */
  group: string;
}

/**
 * Shared so that the wording stays the same although the keys differ: 'members.promote' for
 * Houses, 'staff.manage' for shops and tournaments. These are the keys that the domains name as
 * `manageAction`.
 */
const MANAGE_STAFF = 'Manage staff roles and permissions';
/**
 * Used in all three domains under the same key, 'ownership.transfer', but in different groups:
 * House, Shop and Authority.
 */
const TRANSFER = 'Transfer ownership';
/**
 * Only Houses and shops have feed actions; tournaments have none.
 */
const MODERATE_FEED = 'Hide posts and comments';
/**
 * One key, 'feed.pin', stands for both abilities in the label, so they can't be granted
 * separately.
 */
const PIN_POSTS = 'Pin posts and lock comments';

/** All actions for Houses, shops and tournaments. Owners have them in this order. */
export const ACTION_LABELS = {
  house: {
    'members.invite': { label: 'Invite players', group: 'Invites' },
    'members.approve': { label: 'Approve join requests', group: 'Members' },
    'members.kick': { label: 'Remove members', group: 'Members' },
    'members.ban': { label: 'Ban members', group: 'Members' },
    'announcements.manage': { label: 'Post announcements', group: 'Content' },
    'events.manage': { label: 'Run House events', group: 'Content' },
    'code.view': { label: 'View the invite code', group: 'Invites' },
    'events.image': { label: 'Set event images', group: 'Content' },
    'feed.moderate': { label: MODERATE_FEED, group: 'Feed' },
    'feed.pin': { label: PIN_POSTS, group: 'Feed' },
    'settings.edit': { label: 'Edit House settings', group: 'House' },
    'ownership.transfer': { label: TRANSFER, group: 'House' },
    'code.rotate': { label: 'Rotate the invite code', group: 'Invites' },
    'house.disband': { label: 'Disband the House', group: 'House' },
    'members.promote': { label: MANAGE_STAFF, group: 'Members' },
  },
  shop: {
    'shop.edit': { label: 'Edit shop details', group: 'Shop' },
    'shop.media': { label: 'Manage shop images', group: 'Shop' },
    'event.create': { label: 'Create events', group: 'Events' },
    'event.edit': { label: 'Edit events', group: 'Events' },
    'event.delete': { label: 'Delete events', group: 'Events' },
    'event.media': { label: 'Manage event images', group: 'Events' },
    'series.manage': { label: 'Manage recurring series', group: 'Events' },
    'registrations.manage': { label: 'Manage registrations', group: 'Events' },
    'tournamentTag.review': { label: 'Review tournament tags', group: 'Events' },
    'staff.view': { label: 'See the staff list', group: 'Staff' },
    'staff.manage': { label: MANAGE_STAFF, group: 'Staff' },
    'ownership.transfer': { label: TRANSFER, group: 'Shop' },
    'billing.manage': { label: 'Manage billing', group: 'Billing' },
    'entryFees.manage': { label: 'Set entry fees', group: 'Billing' },
    'entryFees.refund': { label: 'Refund entries', group: 'Billing' },
    'feed.post': { label: 'Post to the shop feed', group: 'Feed' },
    'feed.moderate': { label: MODERATE_FEED, group: 'Feed' },
    'feed.pin': { label: PIN_POSTS, group: 'Feed' },
    'screens.manage': { label: 'Pair and manage TV screens', group: 'Screens' },
    'media.manage': { label: 'Upload media, playlists and releases', group: 'Screens' },
    'announcements.manage': { label: 'Post shop announcements', group: 'Screens' },
  },
  tournament: {
    'event.delete': { label: 'Delete the tournament', group: 'Event' },
    'event.archive': { label: 'Archive the tournament', group: 'Event' },
    'event.settings': { label: 'Edit settings', group: 'Event' },
    'event.format': { label: 'Change the format', group: 'Event' },
    'event.banlist': { label: 'Manage the ban list', group: 'Event' },
    'event.prizes': { label: 'Edit prizes', group: 'Event' },
    'branding.upload': { label: 'Upload branding', group: 'Presentation' },
    'view.settings': { label: 'Change the display view', group: 'Presentation' },
    'announce.post': { label: 'Post announcements', group: 'Presentation' },
    'timer.control': { label: 'Control the round timer', group: 'Presentation' },
    'player.approve': { label: 'Approve players', group: 'Roster' },
    'player.edit': { label: 'Edit players', group: 'Roster' },
    'player.kick': { label: 'Remove players', group: 'Roster' },
    'player.drop': { label: 'Drop players', group: 'Roster' },
    'player.swap': { label: 'Swap players', group: 'Roster' },
    'checkin.manage': { label: 'Manage check-in', group: 'Roster' },
    'waitlist.manage': { label: 'Manage the waitlist', group: 'Roster' },
    'seed.manage': { label: 'Manage seeding', group: 'Roster' },
    'round.pair': { label: 'Pair rounds', group: 'Rounds' },
    'round.start': { label: 'Start rounds', group: 'Rounds' },
    'result.report': { label: 'Report results', group: 'Rounds' },
    'result.override': { label: 'Override results', group: 'Rounds' },
    'table.assign': { label: 'Assign tables', group: 'Rounds' },
    'staff.manage': { label: MANAGE_STAFF, group: 'Authority' },
    'ownership.transfer': { label: TRANSFER, group: 'Authority' },
    'dev.simulate': { label: 'Simulate players and rounds', group: 'Development' },
  },
} as const satisfies Record<string, Readonly<Record<string, ActionLabel>>>;

/**
 * A further domain above also needs an entry in `PERMISSION_DOMAINS`, which is checked against
 * this type.
 */
export type PermissionDomainName = keyof typeof ACTION_LABELS;
/**
 * The keys stay literal because the table uses `as const satisfies`; a plain type annotation would
 * widen them to string, and misspelled actions in the role lists would then compile. A new key
 * reaches the House owner's defaults by itself, but other House roles must list it.
 */
export type HouseAction = keyof typeof ACTION_LABELS.house;
/**
 * A new shop action goes to owners and also to managers, unless `SHOP_OWNER_ONLY` names it.
 * Assistants get it only if it is added to their list.
 */
export type ShopAction = keyof typeof ACTION_LABELS.shop;
/**
 * Keys are unique only within their domain: 'event.delete' deletes events for a shop but the whole
 * tournament here. An action therefore has to be kept and checked together with its domain. A new
 * key becomes a default of hosts by itself.
 */
export type TournamentAction = keyof typeof ACTION_LABELS.tournament;
