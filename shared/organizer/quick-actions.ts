import { isRecord } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import { firstWithAction } from './actions';

export interface QuickAction {
  id: 'edit-shop' | 'submit-shop' | 'create-tournament' | 'create-event';
  label: string;
  accent: 'cyan' | 'magenta' | 'gold';
  /** The shop that it is about. */
  shopId: string | null;
}

/** What the hub offers to do next, by what the viewer may do in which shop. */
export function ctaFor(hub: unknown): QuickAction[] {
  const shops = isRecord(hub) && Array.isArray(hub.shops) ? hub.shops.filter(isRecord) : [];
  const shopFor = (action: string) => {
    const shop = firstWithAction(shops, action);
    return shop && textOf(shop.id);
  };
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
