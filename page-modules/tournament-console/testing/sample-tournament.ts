import { TournamentRecord } from '#shared/api/tournaments';
import { read } from '#shared/lib/reading';

/** Parses a tournament as the service sends it, with defaults for everything not given. */
export function sampleTournament(given: object = {}): TournamentRecord {
  const { success, output } = read(TournamentRecord, {
    id: 't1',
    name: 'Paper Crown Open',
    status: 'registration',
    ...given,
  });
  if (!success) throw new Error('The sample does not match the TournamentRecord schema');
  return output;
}
