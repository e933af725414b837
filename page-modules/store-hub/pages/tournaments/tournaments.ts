import type { StorePage } from '#modules/store-hub/store-page';
import { oneTournament, pathEvents } from './one-tournament';
import { loadScreens, screenEvents } from './screens-card';
import { loadSummary } from './summary';
import { listEvents, tournamentList } from './tournament-list';
import './tournaments.css';

/** The tournaments at the shop. The parameter `id` opens one of them, or with "new" creates one. */
export const tournamentsPage: StorePage = {
  draw: (visit) => (visit.params.id ? oneTournament(visit, visit.params.id) : tournamentList(visit)),
  on: [listEvents, pathEvents, screenEvents],
  load(visit) {
    const { id } = visit.params;
    return Promise.all([loadSummary(visit), id && id !== 'new' && loadScreens(visit)]);
  },
};
