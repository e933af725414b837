import type { Visit } from '#shared/hub-ui/hub';
import { pageEvents } from '#shared/ui/page-module/page-events';

/** Ways through the console. Each opens a section afresh, the one that is shown as well. */
export const moves = pageEvents<Visit>()({
  actions: {
    nav: ({ tab, view }: { tab: string; view: string }, visit) => visit.open(tab, view),
    'ad-retry': (_, visit) => visit.go('admin', visit.place.view),
  },
});
