import type { PlayerRecord } from '#shared/api/players';
import type { ScreenLayoutLetter, ScreenThemeId } from '#shared/displays/screen-choices';
import type { ScreenBlocks, ScreenTakeover } from '#shared/displays/screen-view';
import type { EventType } from '#shared/events/event-types';
import type { ShopAction } from '#shared/permissions/action-labels';
import { PERMISSION_DOMAINS, type ShopRole } from '#shared/permissions/domains';
import { effectiveActions as actionsOf, type StaffGrants } from '#shared/permissions/staff-permissions';

export type ShopStatus = 'APPROVED' | 'PENDING' | 'EMAIL_VERIFIED' | 'REJECTED';

export interface StaffMember {
  player: PlayerRecord;
  role: ShopRole;
  grants: StaffGrants;
  isPrimary: boolean;
}

export interface ShopEvent {
  id: string;
  shop: Shop;
  title: string;
  eventType: EventType | null;
  /** Names of games, as the event editor writes them. */
  games: string[];
  /** ISO times. */
  startDate: string;
  endDate: string | null;
  status: 'draft' | 'published' | 'cancelled';
}

export interface Screen {
  id: string;
  shop: Shop;
  name: string;
  theme: ScreenThemeId;
  layout: ScreenLayoutLetter;
  blocks: ScreenBlocks;
  /** Whether tournaments may show themselves on it. */
  takeoverAllowed: boolean;
  takeover: (ScreenTakeover & { tournamentId: string }) | null;
}

export interface Shop {
  id: string;
  name: string;
  city: string;
  state: string;
  /** IANA name. */
  timezone: string;
  status: ShopStatus;
  staff: StaffMember[];
  events: ShopEvent[];
  screens: Screen[];
}

export function memberOf({ staff }: Shop, playerId: string): StaffMember | null {
  return staff.find(({ player }) => player.id === playerId) ?? null;
}

/** All that a player may do in the shop: nothing, for whoever isn't staff. */
export function effectiveActions(shop: Shop, playerId: string): ShopAction[] {
  const member = memberOf(shop, playerId);
  if (!member) return [];
  const held = actionsOf(PERMISSION_DOMAINS.shop, member.role, member.grants, member.isPrimary);
  return PERMISSION_DOMAINS.shop.actions.OWNER.filter((action) => held.includes(action));
}
