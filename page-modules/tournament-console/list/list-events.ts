/*
 * Connects the buttons of both list panels to their effects: switching the console to another
 * view, or loading one section again.
 */
import { pageEvents } from '#modules/kit/frame/page-events';
import type { Lists, SectionName } from './list';

export const listEvents = pageEvents<Lists>()({
  actions: {
    'go-create': (_, { console }) => console.switchConsoleView('create'),
    'open-tournament': ({ id }: { id: string }, { console }) => console.switchConsoleView('console', id),
    'load-again': ({ section }: { section: SectionName }, lists) => lists.load(section),
  },
});
