import type { StorePage } from '#modules/store-hub/store-page';
import { oneTournament, pathEvents } from './one-tournament';
import { loadScreens, screenEvents } from './screens-card';
import { loadSummary } from './summary';
import { listEvents, tournamentList } from './tournament-list';
import './tournaments.css';

/** The tournaments at the shop; one of them when the address names it, and "new" to create another. */
export const tournamentsPage: StorePage = {
  draw: (visit) => (visit.params.id ? oneTournament(visit, visit.params.id) : tournamentList(visit)),
  on: [listEvents, pathEvents, screenEvents],
  load(visit) {
    const { id } = visit.params;
    return Promise.all([loadSummary(visit), id && id !== 'new' && loadScreens(visit)]);
  },
};
