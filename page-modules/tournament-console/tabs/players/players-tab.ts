/*
 * Assembles the players tab from its sections: the figures, then a front desk with the roster in
 * the main column and tools and forms at its side, then the entries.
 */
import { columns } from '#modules/tournament-console/desk/columns';
import type { Tab } from '#modules/tournament-console/desk/sections';
import { entries } from '#modules/tournament-console/paid-entry/entries';
import { waitlist } from '#modules/tournament-console/paid-entry/waitlist';
import { checkIn } from './check-in';
import { editPlayerForm } from './edit-player-form';
import { figures } from './figures';
import { handOffPanel } from './hand-off';
import { roster } from './roster';
import { rosterTools } from './roster-tools';
import { seeding } from './seeding';
import { swapForm } from './swap-seat';
import { walkInForm } from './walk-in-form';
import './players-tab.css';

/** Everything an organizer needs at the front desk without leaving the list: search, check-in and walk-ins. */
const frontDesk = columns({
  main: [roster],
  side: [rosterTools, walkInForm, handOffPanel, swapForm, editPlayerForm, checkIn, seeding, waitlist],
  className: 'qlmr-tn-front',
});

/**
 * Listing a right here doesn't draw its control: the roster, for one, checks `player.approve`
 * again before it shows waiting players.
 */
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
  sections: [figures, frontDesk, entries],
};
