import type { PlayerRecord } from '#shared/api/players';
import { gameLabel } from '#shared/games/catalog';
import { MINUTE_MS } from '#shared/lib/dates';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { players } from '../players/players';
import { newEvent } from '../shops/events/new-event';
import { passOnSeats } from '../shops/events/shop-event';
import type { Shop, ShopEvent } from '../shops/shop';
import { shopBook } from '../shops/shop-book';
import { newTournament, type TournamentDraft } from './new-tournament';
import { tournamentRecords } from './on-record';
import { paidEntries } from './paid-entries';
import { isDecided, playWalkovers } from './pairing';
import { plantTournament } from './plant-tournament';
import { remove } from './player-list';
import { TOURNAMENT_SEEDS, type TournamentSeed } from './seed-tournaments';
import { type Contestant, contestantsOf } from './standings';
import { forgetPlayer, isClosed, isTeamEvent, type Tournament } from './tournament';

/** How long screens show the final standings after the end. */
const WINNER_SHOWN_MS = 30 * MINUTE_MS;

/** All tournaments. Every family that deals with tournaments uses these records. */
export function tournamentBook({ use }: Ground) {
  const { now, after } = use(clock);
  const { cast, onErased } = use(players);
  const shops = use(shopBook);
  const { refundAll, release, book } = use(paidEntries);
  const record = use(tournamentRecords);
  const tournaments = new Map<string, Tournament>();
  const all = () => [...tournaments.values()];

  function keep(tournament: Tournament): Tournament {
    tournaments.set(tournament.id, tournament);
    return tournament;
  }

  /** Adds a sample tournament that may already have been partly played. */
  function plant(seed: TournamentSeed): Tournament {
    const tournament = plantTournament(seed, { cast, shops, others: all(), now: now() });
    for (const entry of tournament.entries) book(tournament, entry);
    if (tournament.status === 'complete') record(tournament, tournament.startsAt ?? now());
    announce(tournament);
    return keep(tournament);
  }
  TOURNAMENT_SEEDS.forEach(plant);

  onErased((player) => {
    const isTheirs = ({ members }: Pick<Contestant, 'members'>) =>
      members.some((one) => one.player === player && !one.isDropped);
    for (const tournament of all()) {
      forgetPlayer(tournament, player);
      tournament.waitlist = tournament.waitlist.filter((waiting) => !isTheirs(waiting));
      const leaving = contestantsOf(tournament).filter(isTheirs);
      const entrants = leaving.flatMap(({ members }) => members);
      if (isClosed(tournament) || entrants.length === 0) continue;
      if (tournament.rounds.length === 0) release(tournament, entrants);
      remove(tournament, entrants);
      endWhenDecided(tournament);
    }
  });

  const find = (id: string): Tournament | null => tournaments.get(id) ?? null;

  /** Adds an approved tournament to the events of its host shop, so that players find it there. */
  function announce(tournament: Tournament): void {
    const { name: title, event, host, demo, startsAt, gameType } = tournament;
    if (event || demo || !host?.isVerified || !startsAt || isClosed(tournament)) return;
    const [startDate, games] = [startsAt.toISOString(), [gameLabel(gameType)]];
    tournament.event = newEvent(host.shop, { title, startDate, games, eventType: 'tournament' });
    tournament.bringsEvent = true;
    host.shop.events.push(tournament.event);
  }

  function withdraw(tournament: Tournament): void {
    const { event, bringsEvent } = tournament;
    if (!event || !bringsEvent) return;
    event.shop.events = event.shop.events.filter((other) => other !== event);
    tournament.event = null;
  }

  /**
   * Unlinks the event. Its sign-ups follow the seats of the tournament: removed ones are deleted, swapped ones renamed.
   */
  function unlink(tournament: Tournament): void {
    const { event, entrants, waitlist, rounds } = tournament;
    tournament.event = null;
    // Teams have no matching sign-ups.
    if (!event || isTeamEvent(tournament)) return;
    const stay = [
      ...entrants.filter(({ isDropped }) => !isDropped || rounds.length > 0),
      ...waitlist.flatMap(({ members }) => members),
    ];
    passOnSeats(event, () => {
      event.registrations = event.registrations.filter((registration) => {
        if (registration.status === 'declined') return true;
        const { id, player } = registration;
        const seat = stay.find((one) => one.id === id) ?? stay.find((one) => player && one.player === player);
        if (seat && seat.name !== registration.displayName) {
          Object.assign(registration, { player: seat.player, displayName: seat.name, note: '' });
        }
        return seat !== undefined;
      });
    });
  }

  /** Takes the tournament off all screens. */
  function releaseScreens({ id }: Tournament): void {
    for (const screen of shops.shops.flatMap(({ screens }) => screens)) {
      if (screen.takeover?.tournamentId === id) screen.takeover = null;
    }
  }

  /** Ends all screen passes that were given for this tournament. */
  function endPasses({ id }: Tournament): void {
    const passes = shops.shops.flatMap(({ screens }) => screens.flatMap((screen) => screen.passes));
    for (const pass of passes) {
      if (pass.tournamentId === id && pass.endsAt > now()) pass.endsAt = now();
    }
  }

  function close(tournament: Tournament, status: 'complete' | 'cancelled' | 'archived'): void {
    tournament.status = status;
    if (status === 'complete') after(WINNER_SHOWN_MS, () => releaseScreens(tournament));
    else releaseScreens(tournament);
    endPasses(tournament);
    if (status === 'cancelled') withdraw(tournament);
  }

  /**
   * Moves the tournament to another host shop, or to none. It is removed from the old shop's screens and, unless it is
   * over, all entries are refunded.
   */
  function moveTo(tournament: Tournament, host: Tournament['host']): void {
    if (tournament.host?.shop !== host?.shop) {
      releaseScreens(tournament);
      if (!isClosed(tournament)) {
        refundAll(tournament);
        tournament.entryFeeCents = null;
      }
      withdraw(tournament);
    }
    tournament.host = host;
    announce(tournament);
  }

  /** Ends the tournament if no match can change its result any more. */
  function endWhenDecided(tournament: Tournament): void {
    if (!isDecided(tournament)) return;
    playWalkovers(tournament, now());
    close(tournament, 'complete');
    record(tournament, now());
  }

  return {
    all,
    find,
    /** The tournament with this id; refuses with 404 when there is none. */
    existing(id: string): Tournament {
      const tournament = find(id);
      if (!tournament) throw new Refusal(404, 'There is no such tournament.');
      return tournament;
    },
    withJoinCode: (code: string): Tournament | null =>
      all().find(({ joinCode }) => joinCode === code.toUpperCase()) ?? null,
    /** All tournaments at the shop, including those that it hasn't approved yet. */
    hostedAt: (shop: Shop): Tournament[] => all().filter(({ host }) => host?.shop === shop),
    ofEvent: (event: ShopEvent): Tournament | null => all().find((one) => one.event === event) ?? null,
    plant,
    create: (draft: TournamentDraft, owner: PlayerRecord): Tournament =>
      keep(newTournament(draft, owner, all(), now())),
    endWhenDecided,
    close,
    unlink,
    moveTo,
    remove(tournament: Tournament): void {
      close(tournament, 'cancelled');
      unlink(tournament);
      tournaments.delete(tournament.id);
    },
  };
}
