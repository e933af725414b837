import type { Tab } from '#shared/console-ui/desk/sections';
import { nowRunning } from './now-running';

export const runTab: Tab = {
  label: 'Run',
  sections: [nowRunning],
};
