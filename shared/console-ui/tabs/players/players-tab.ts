/*
 * Brings the figures, the front desk, the waitlist and the paid entries together in one tab, whose
 * listed rights are alternatives: any one of them opens it.
 */
import type { Tab } from '#shared/console-ui/desk/sections';
import { entries } from '#shared/console-ui/paid-entry/entries';
import { waitlist } from '#shared/console-ui/paid-entry/waitlist';
import { figures } from './figures';
import { frontDesk } from './front-desk';
import './players-tab.css';

export const playersTab: Tab = {
  label: 'Players',
  needs: [
    'player.edit',
    'player.swap',
    'player.approve',
    'player.kick',
    'player.drop',
    'waitlist.manage',
    'checkin.manage',
    'seed.manage',
  ],
  sections: [figures, frontDesk, waitlist, entries],
};
