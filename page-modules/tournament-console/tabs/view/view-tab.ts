import { columns } from '#modules/tournament-console/desk/columns';
import type { Tab } from '#modules/tournament-console/desk/sections';
import { content } from './content';
import { layouts } from './layouts';
import { openScreen } from './open-screen';
import { preview } from './preview';
import './view-tab.css';

/** Settings of the View Screen, which shows the tournament at the venue. */
export const viewTab: Tab = {
  label: 'View Screen',
  needs: ['view.settings'],
  sections: [openScreen, columns({ side: [preview], main: [content, layouts], isSideFirst: true })],
};
