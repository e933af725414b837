/*
 * Serves the lists of tournaments and the record of a single one, and sets up the families that
 * the console needs. Both lists go through the book, leave out archived tournaments, sort the rest
 * by start and build each row for the account that asks. They differ in what they keep:
 * tournaments that the player organizes, or those in which the player has a standing.
 */
import type { JoinCodeAnswer } from '#shared/api/tournament-calls';
import type { TournamentRecord, TournamentRow } from '#shared/api/tournaments';
import { compareCodeUnits, sortedBy } from '#shared/lib/sorting';
import { sessions } from '../accounts/sessions';
import { clock } from '../core/clock';
import type { Family, Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { branding } from './branding';
import { checkIn } from './check-in';
import { demoRuns } from './demo-runs';
import { tournamentEntries } from './entries';
import { entryFees } from './entry-fees';
import { tournamentLookups } from './lookups';
import { tournamentMatches } from './matches';
import { playerDesk } from './player-desk';
import { tournamentPages } from './public-pages';
import { organizerOf } from './rights';
import { rounds } from './rounds';
import { tournamentSettings } from './settings';
import { signUps } from './sign-ups';
import { tournamentStaff } from './staff';
import { takeovers } from './takeovers';
import type { Tournament } from './tournament';
import { tournamentBook } from './tournament-book';
import { tournamentRecord } from './tournament-record';
import { standingOf, tournamentRow } from './tournament-row';

/** The families behind a tournament's console. */
const CONSOLE: readonly Family[] = [
  branding,
  checkIn,
  demoRuns,
  entryFees,
  tournamentMatches,
  playerDesk,
  rounds,
  signUps,
  takeovers,
  tournamentEntries,
  tournamentLookups,
  tournamentPages,
  tournamentSettings,
  tournamentStaff,
];

/** The earliest first. */
const byStart = (tournaments: readonly Tournament[]) =>
  sortedBy(tournaments, (a, b) => compareCodeUnits(startOf(a), startOf(b)));
/**
 * ISO strings are in UTC with a fixed layout, so for ordinary years their text order is their
 * order in time. A tournament without a start is sorted by its creation, which gives every one a
 * key.
 */
const startOf = ({ startsAt, createdAt }: Tournament) => (startsAt ?? createdAt).toISOString();

/** Lists of tournaments, and the record of a single one. */
export function tournaments({ http, use }: Ground) {
  const { now } = use(clock);
  const { member, senderOf } = use(sessions);
  const book = use(tournamentBook);
  // The return values are dropped, as the families are used here only for what they set up. One
  // that isn't in the list above isn't set up by this line.
  CONSOLE.forEach(use);

  // The handler reads the account without a check, so `member` has to run before it.
  http.get('/api/tournament/mine', member, (c) => {
    const { player } = c.var.account;
    const hosted = book.all().filter((one) => one.status !== 'archived' && organizerOf(one, player));
    return c.json<TournamentRow[]>(byStart(hosted).map((one) => tournamentRow(one, player)));
  });

  http.get('/api/tournament/playing', member, (c) => {
    const { player } = c.var.account;
    // An empty array leaves the tournament out, so one pass both filters and builds, and the
    // standing is computed once. Players who have dropped out still get a standing, marked as
    // dropped, so the tournament stays in their list.
    const rows = byStart(book.all().filter(({ status }) => status !== 'archived')).flatMap((one) => {
      const standing = standingOf(one, player);
      return standing ? [{ ...tournamentRow(one, player), standing }] : [];
    });
    return c.json<TournamentRow[]>(rows);
  });

  http.get('/api/tournament/by-join/:code', (c) => {
    const tournament = book.withJoinCode(c.req.param('code'));
    if (!tournament) throw new Refusal(404, 'No tournament has this code.');
    return c.json({ id: tournament.id });
  });

  /** No sign-in needed, as guests find the sign-up on this page. */
  http.get('/api/tournament/tournaments/:id', (c) => {
    // Without a signed-in sender the viewer is null, and the record is built for a guest.
    const viewer = senderOf(c)?.player ?? null;
    return c.json<TournamentRecord>(tournamentRecord(book.existing(c.req.param('id')), viewer, now()));
  });

  http.get('/api/tournament/by-join/:code', (c) => {
    const tournament = book.withJoinCode(c.req.param('code'));
    if (!tournament) throw new Refusal(404, 'No tournament has this code.');
    return c.json<JoinCodeAnswer>({ id: tournament.id });
  });
}
