import { pageEvents } from '#shared/ui/page-module/page-events';
import type { Lists, SectionName } from './list';

export const listEvents = pageEvents<Lists>()({
  actions: {
    'go-create': (_, { console }) => console.go('create'),
    'open-tournament': ({ id }: { id: string }, { console }) => console.go('console', id),
    'load-again': ({ section }: { section: SectionName }, lists) => lists.load(section),
  },
});
