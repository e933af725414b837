/*
 * Combines a fixed list of setup steps with the state of a shop, to give a checklist and the next
 * step for a viewer. The checklist ignores permissions; only the choice of the next step takes
 * them into account.
 */
import type { ShopSetup } from '#shared/api/hub-summary';
import { isRecord } from '#shared/lib/records';
import type { ShopAction } from '#shared/permissions/action-labels';
import type { StoreHubPageId } from '#shared/storehub-ui/hub-pages';
import { can } from './rights';

export interface SetupItem {
  label: string;
  done: boolean;
  /** Where it is done. */
  page: StoreHubPageId;
  tab?: string;
  show: boolean;
}

/**
 * `part` and `needs` stay internal: `setupItems` removes them from what it returns.
 */
interface Step extends Pick<SetupItem, 'label' | 'page' | 'tab'> {
  part: keyof ShopSetup;
  needs: ShopAction;
}

/**
 * The order matters, since `nextSetupStep` suggests the first open step.
 */
const STEPS: readonly Step[] = [
  { part: 'profile', label: 'Add shop details', page: 'profile', needs: 'shop.edit' },
  { part: 'hours', label: 'Add hours', page: 'profile', needs: 'shop.edit' },
  { part: 'logo', label: 'Add a logo', page: 'profile', needs: 'shop.media' },
  { part: 'event', label: 'Create an event', page: 'events', needs: 'event.create' },
  { part: 'tournament', label: 'Host your first tournament', page: 'tournaments', needs: 'event.create' },
  {
    part: 'payouts',
    label: 'Connect payouts',
    page: 'billing',
    tab: 'entry-fees',
    needs: 'billing.manage',
  },
  { part: 'screen', label: 'Pair a screen', page: 'screens', needs: 'screens.manage' },
];

/** What a new shop has to do, and what of it is done. */
export function setupItems(setup: Partial<ShopSetup> | null | undefined): SetupItem[] {
  // Without a setup record there is no checklist, rather than one with every step open.
  if (!isRecord(setup)) return [];
  return STEPS.map(({ part, needs: _, ...step }) => ({
    ...step,
    done: setup[part] === true,
    // Not every shop is offered payouts.
    show: part !== 'payouts' || setup.payouts !== null,
  }));
}

/** What the viewer may do next; undefined once nothing is left for them. */
export function nextSetupStep(
  setup: Parameters<typeof setupItems>[0],
  viewerCan: readonly string[],
): SetupItem | undefined {
  // The items no longer carry `needs`, so permitted steps are matched by label. Two steps with the
  // same label would share their permissions.
  const own = new Set(STEPS.filter(({ needs }) => can(viewerCan, needs)).map(({ label }) => label));
  return setupItems(setup).find(({ label, show, done }) => show && !done && own.has(label));
}
