/*
 * Turns actions in the lists into a change of console view, or into another load of the one
 * section that is named.
 */
import { pageEvents } from '#shared/ui/page-module/page-events';
import type { Lists, SectionName } from './list';

export const listEvents = pageEvents<Lists>()({
  actions: {
    'go-create': (_, { console }) => console.switchConsoleView('create'),
    'open-tournament': ({ id }: { id: string }, { console }) => console.switchConsoleView('console', id),
    'load-again': ({ section }: { section: SectionName }, lists) => lists.load(section),
  },
});
