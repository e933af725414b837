/*
 * Turns hub data of unknown shape into two or three suggestions. One lookup per permission picks a
 * shop; the result decides between editing and submitting a shop, and whether creating an event is
 * offered.
 */
import { isRecord } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import { firstWithAction } from './actions';

export interface QuickAction {
  id: 'edit-shop' | 'submit-shop' | 'create-tournament' | 'create-event';
  label: string;
  accent: 'cyan' | 'magenta' | 'gold';
  /** The shop to which the action applies, or null. */
  shopId: string | null;
}

/** The suggested next steps in the hub, depending on the viewer's permissions. */
export function ctaFor(hub: unknown): QuickAction[] {
  // Malformed data counts as having no shops, and entries that aren't records are dropped before
  // the permission lookup.
  const shops = isRecord(hub) && Array.isArray(hub.shops) ? hub.shops.filter(isRecord) : [];
  const shopFor = (action: string) => {
    const shop = firstWithAction(shops, action);
    return shop && textOf(shop.id);
  };
  // The two lookups are independent, so the actions may name different shops.
  const edited = shopFor('shop.edit');
  const host = shopFor('event.create');
  const actions: QuickAction[] = [
    edited === null
      ? { id: 'submit-shop', label: 'Submit Your Shop', accent: 'cyan', shopId: null }
      : { id: 'edit-shop', label: 'Edit Shop', accent: 'cyan', shopId: edited },
    { id: 'create-tournament', label: 'Create Tournament', accent: 'magenta', shopId: null },
  ];
  if (host !== null) {
    actions.push({ id: 'create-event', label: 'Create Event', accent: 'gold', shopId: host });
  }
  return actions;
}
