import type { Section, Visit } from './hub';
import { overview } from './overview/overview';

/** The tabs of the whole hub. One that stands here is offered to whoever has the role for it. */
export const HUB_TABS: Readonly<Record<string, Section<Visit>>> = {
  overview,
};

/** What pages about a shop embed, by tab and view. */
export const SHOP_SECTIONS: Readonly<Record<string, Section>> = {};
