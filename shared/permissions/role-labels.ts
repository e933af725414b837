import type { ShopRole } from './domains';

export const SHOP_ROLE_LABELS: Readonly<Record<ShopRole, string>> = {
  OWNER: 'Owner',
  MANAGER: 'Manager',
  ASSISTANT: 'Assistant',
};

/** Includes the role names that older tournaments use for hosts. */
export const TOURNAMENT_ROLE_LABELS: Readonly<Record<string, string>> = {
  host: 'Host',
  venue: 'Venue',
  scorekeeper: 'Scorekeeper',
  owner: 'Host',
  'co-owner': 'Co-host',
};
