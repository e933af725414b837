import type { Tab } from '#shared/console-ui/desk/sections';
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
  sections: [figures, frontDesk],
};
