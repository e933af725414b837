/*
 * Joins the ways in, the organizers and the helper links into the Share tab.
 */
import type { Tab } from '#modules/tournament-console/desk/sections';
import { helperLinks } from './helper-links';
import { organizers } from './organizers';
import { waysIn } from './ways-in';

export const shareTab: Tab = { label: 'Share', sections: [waysIn, organizers, helperLinks] };
