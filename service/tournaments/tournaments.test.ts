import { expect, test } from 'vitest';
import { TournamentRecord, TournamentRow } from '#shared/api/tournaments';
import { list, read } from '#shared/lib/reading';
import { signInAs, startTestService } from '../testing/visitors';
import { tournamentBook } from './tournament-book';

test('every seed is as the client reads it, for whoever looks', async () => {
  const service = await startTestService();
  for (const username of ['JuniperVale', 'WardenHollis', 'LastCallLou']) {
    const { call } = signInAs(service, username);
    for (const { id } of service.use(tournamentBook).all()) {
      const { body } = await call(`GET /api/tournament/tournaments/${id}`);
      expect(read(TournamentRecord, body).output).toEqual(body);
    }
    for (const rows of ['mine', 'playing']) {
      const { body } = await call(`GET /api/tournament/${rows}`);
      expect(read(list(TournamentRow), body).output).toEqual(body);
    }
  }
});
