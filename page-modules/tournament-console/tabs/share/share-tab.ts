import type { Tab } from '#modules/tournament-console/desk/sections';
import { helperLinks } from './helper-links';
import { organizers } from './organizers';
import { waysIn } from './ways-in';

/** How a tournament gets to its players and its screens, and who runs it. */
export const shareTab: Tab = { label: 'Share', sections: [waysIn, organizers, helperLinks] };
