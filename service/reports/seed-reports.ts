/*
 * Turns a fixed table of samples into reports about members of the given cast. Ages are stored in
 * hours and subtracted from the time passed in, so the samples look equally recent whenever the
 * service starts.
 */
import { HOUR_MS } from '#shared/lib/dates';
import type { Cast } from '../players/players';
import { newReport, type Report } from './report';

interface ReportSeed extends Partial<Pick<Report, 'description' | 'status' | 'notes'>> {
  by: keyof Cast;
  against: keyof Cast;
  reason: Report['reason'];
  hoursAgo: number;
}

const SEEDS: readonly ReportSeed[] = [
  {
    by: 'thistle',
    against: 'saffron',
    reason: 'camera_areas',
    description: 'The dice tray was outside the picture for the whole second half.',
    hoursAgo: 30,
  },
  {
    by: 'pim',
    against: 'saffron',
    reason: 'cheating',
    description: 'Rolled five sixes in a row. Nobody rolls five sixes in a row. I never do.',
    hoursAgo: 4,
  },
  { by: 'saffron', against: 'pim', reason: 'harassment', description: 'He sighs. Loudly.', hoursAgo: 52 },
  {
    by: 'otto',
    against: 'lou',
    reason: 'inappropriate_content',
    hoursAgo: 200,
    status: 'RESOLVED',
    notes: 'Talked to both. The picture is gone.',
  },
];

/** Sample reports for the admin console. */
export function seedReports(cast: Cast, now: Date): Report[] {
  // The largest age goes first, which gives 200, 52, 30, 4 and thus oldest first. `toSorted`
  // returns a copy and leaves the constant as it is.
  const seeds = SEEDS.toSorted((a, b) => b.hoursAgo - a.hoursAgo);
  // The cast keys and the age are taken out here, so `given` holds only fields of the report
  // itself.
  return seeds.map(({ by, against, hoursAgo, ...given }) =>
    newReport(
      { ...given, reporter: cast[by], reported: cast[against] },
      new Date(now.getTime() - hoursAgo * HOUR_MS),
    ),
  );
}
