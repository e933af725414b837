import type { HubTab } from '#shared/organizer/hub-tabs';
import type { SectionPart, Visit } from './hub';

/** The tabs of the complete hub. The viewer's roles decide which of them are shown. */
export const HUB_SECTIONS: Readonly<Record<HubTab['id'], SectionPart<Visit>>> = {
  overview: async () => (await import('./overview/overview')).overview,
  admin: async () => (await import('./admin/admin')).admin,
};

/** The sections that can be embedded in pages about a shop, by tab and view. */
export const SHOP_SECTIONS: Readonly<Record<string, SectionPart>> = {
  'events/event-edit': async () => (await import('./events/event-editor')).eventEditor,
  'events/registrations': async () => (await import('./events/registrations')).registrations,
  'shop/feed': async () => (await import('./feed/feed')).feed,
  'shop/shop-edit': async () => (await import('./shop/shop-profile')).shopProfile,
  'shop/billing': async () => (await import('./billing/billing')).billing,
  'shop/entryfees': async () => (await import('./billing/entry-fees')).entryFees,
  'shop/statement': async () => (await import('./billing/statement')).statement,
  'shop/staff': async () => (await import('./staff/staff')).staff,
  'shop/venues': async () => (await import('./shop/venues')).venues,
};
