import { atOnce } from '#modules/kit/frame/at-once';
import { sendEdit } from '#modules/kit/frame/edits';
import type { TournamentRecord } from '#shared/api/tournaments';
import type { Desk } from './desk';

/**
 * Saves settings that are always sent as a whole. Reloads the tournament first, because the last poll may have missed
 * what another organizer has just saved.
 */
export function saveSettings(desk: Desk, path: string, body: (tournament: TournamentRecord) => object) {
  return sendEdit(desk, {
    method: 'PUT',
    path,
    known: desk.tournament,
    async newest() {
      await atOnce(desk.refresh());
      return desk.tournament;
    },
    body,
  });
}
