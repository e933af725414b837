/*
 * Puts the editing sections of the Brand tab in the main column and the preview, which also holds
 * the save button, in the side column.
 */
import { columns } from '#modules/tournament-console/desk/columns';
import type { Tab } from '#modules/tournament-console/desk/sections';
import { assets } from './assets';
import { colors } from './colors';
import { eventBranding } from './event-branding';
import { hostedAt } from './hosted-at';
import { preview } from './preview';
import './brand-tab.css';

export const brandTab: Tab = {
  label: 'Brand',
  needs: ['branding.upload'],
  sections: [columns({ main: [eventBranding, hostedAt, colors, assets], side: [preview] })],
};
