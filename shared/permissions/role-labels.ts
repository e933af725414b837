import type { ShopRole } from './domains';

export const SHOP_ROLE_LABELS: Readonly<Record<ShopRole, string>> = {
  OWNER: 'Owner',
  MANAGER: 'Manager',
  ASSISTANT: 'Assistant',
};

/** With the names that older tournaments have for their hosts. */
export const TOURNAMENT_ROLE_LABELS: Readonly<Record<string, string>> = {
  host: 'Host',
  venue: 'Venue',
  scorekeeper: 'Scorekeeper',
  owner: 'Host',
  'co-owner': 'Co-host',
};
