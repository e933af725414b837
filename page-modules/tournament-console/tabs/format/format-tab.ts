/*
 * Joins the sections for summary, settings, bans, prizes and ending into one tab, and names in
 * `needs` the `event.*` entries that belong to it.
 */
import type { Tab } from '#modules/tournament-console/desk/sections';
import { bans } from './bans';
import { ending } from './ending';
import { formatSettings } from './format-settings';
import { prizes } from './prizes';
import { summary } from './summary';
import './format-tab.css';

export const formatTab: Tab = {
  label: 'Format',
  needs: ['event.format', 'event.prizes', 'event.banlist', 'event.settings', 'event.archive', 'event.delete'],
  sections: [summary, formatSettings, bans, prizes, ending],
};
