import { columns } from '#modules/tournament-console/desk/columns';
import type { Tab } from '#modules/tournament-console/desk/sections';
import { content } from './content';
import { layouts } from './layouts';
import { openScreen } from './open-screen';
import { preview } from './preview';
import './view-tab.css';

/** What the screen in the room shows. */
export const viewTab: Tab = {
  label: 'View Screen',
  needs: ['view.settings'],
  sections: [openScreen, columns({ side: [preview], main: [content, layouts], isSideFirst: true })],
};
