import type { ShopSetup } from '#shared/api/store-summary';
import { isRecord } from '#shared/lib/records';
import type { StoreHubPageId } from '#shared/links/store-hub-routes';

export interface SetupItem {
  label: string;
  done: boolean;
  /** The page of the hub on which this step is done. */
  page: StoreHubPageId;
  tab?: string;
  show: boolean;
}

interface Step extends Pick<SetupItem, 'label' | 'page' | 'tab'> {
  part: keyof ShopSetup;
}

const STEPS: readonly Step[] = [
  { part: 'profile', label: 'Add shop details', page: 'profile' },
  { part: 'hours', label: 'Add hours', page: 'profile' },
  { part: 'logo', label: 'Add a logo', page: 'profile' },
  { part: 'event', label: 'Create an event', page: 'events' },
  { part: 'tournament', label: 'Host your first tournament', page: 'tournaments' },
  {
    part: 'payouts',
    label: 'Connect payouts',
    page: 'billing',
    tab: 'entry-fees',
  },
  { part: 'screen', label: 'Pair a screen', page: 'screens' },
];

/** The setup steps of a new shop, with those already done. */
export function setupItems(setup: Partial<ShopSetup> | null | undefined): SetupItem[] {
  if (!isRecord(setup)) return [];
  return STEPS.map(({ part, ...step }) => ({
    ...step,
    done: setup[part] === true,
    // `payouts` is null for shops that aren't offered payouts.
    show: part !== 'payouts' || setup.payouts !== null,
  }));
}

export type SetupItems = (
  setup: Parameters<typeof setupItems>[0],
  viewerCan?: readonly string[],
) => SetupItem[];

/** The first unfinished step; undefined if everything is done. */
export function nextSetupStep(setup: Parameters<typeof setupItems>[0]): SetupItem | undefined {
  return setupItems(setup).find(({ show, done }) => show && !done);
}
