import type { PlayerRecord } from '#shared/api/players';
import { DECK_GAMES } from '#shared/cards/deck-rules';
import { SAFETY_CAPTURE_CONSENT_VERSION } from '#shared/evidence/consent';
import { formatsFor } from '#shared/formats/formats';
import { SECOND_MS } from '#shared/lib/dates';
import { ratingOf } from '#shared/stats/skill-rating';
import { DEFAULT_ROUND_MINUTES } from '#shared/tournament/clock/round-clock';
import { playersMissing, SINGLE_ELIM_SEATS } from '#shared/tournament/live-tournaments';
import { newAccount } from '../accounts/account';
import { accounts } from '../accounts/accounts';
import { hashPassword } from '../accounts/passwords';
import { sessions } from '../accounts/sessions';
import { type Clock, clock } from '../core/clock';
import type { Ground } from '../core/family';
import { randomToken } from '../core/tokens';
import { liveTournaments } from '../live-tournaments/live-tournaments';
import { decks } from '../play/decks';
import { lobbies } from '../play/lobbies';
import { isFull } from '../play/lobby-book';
import { quickMatch, wantTheSame } from '../play/quick-match';
import { players } from '../players/players';
import { liveGames } from '../rooms/live-games';
import { companion } from './companion';
import { keepCompany } from './keep-company';

type Companion = ReturnType<typeof companion>;

/** How long a search waits for real players before a companion joins it. */
const PATIENCE_MS = 6 * SECOND_MS;

/** How long the last seats of a tournament stay free for real players. */
const LAST_SEATS_MS = 30 * SECOND_MS;

/** The code of the live tournament that a companion hosts. */
export const COMPANIONS_TOURNAMENT = 'TAVERN';

const COMPANIONS_SETTINGS = {
  gameType: 'DICE_THRONE',
  tcgFormat: '',
  format: 'SINGLE_ELIM',
  maxPlayers: SINGLE_ELIM_SEATS,
  timerMode: 'external',
  roundMinutes: DEFAULT_ROUND_MINUTES,
} as const;

/** Companions: simulated players, so that somebody who runs the service alone has opponents. */
export function companions({ origin, use }: Ground) {
  const { cast, all: everybody } = use(players);
  const { add } = use(accounts);
  const { open } = use(sessions);
  const { book } = use(lobbies);
  const { of: decksOf, add: addDeck } = use(decks);
  const { searching, isQueued } = use(quickMatch);
  const { playedBy } = use(liveGames);
  const answerAll = use(keepCompany);
  const { all: tournaments, isIn: isInTournament, open: openTournament, enter } = use(liveTournaments);

  function bringDecks(player: PlayerRecord): void {
    for (const gameType of DECK_GAMES) {
      for (const name of ['First Light', 'Long Shadow', 'Last Orders']) {
        addDeck(player, { gameType, name: `${name} of ${formatsFor(gameType)[0]?.name}`, identity: [] });
      }
    }
  }

  function wake(player: PlayerRecord, time: Clock, isMadeUp: (playerId: string) => boolean) {
    const account = newAccount({
      player,
      email: `${player.displayName.toLowerCase()}@example.com`,
      password: hashPassword(randomToken()),
      emailVerified: true,
      birthDate: '1984-02-29',
      safetyCaptureConsentVersion: SAFETY_CAPTURE_CONSENT_VERSION,
    });
    add(account);
    bringDecks(player);
    const woken = companion({
      origin,
      player,
      time,
      isMadeUp,
      token: open(account).token,
      deckIds: (gameType) =>
        decksOf(player)
          .filter((deck) => deck.gameType === gameType && deck.formatId === null)
          .map(({ id }) => id),
    });
    const own = book.of(player);
    if (own) void woken.sitDown(own.code);
    return woken;
  }

  /**
   * Starts the companions and returns the function that stops them. With a pace of 10 they act ten times as fast as
   * people.
   */
  return function wakeAll(pace = 1): () => void {
    const { now, after, advance } = use(clock);
    const time: Clock = { now, advance, after: (ms, task) => after(ms / pace, task) };
    // Enough for a table of six, plus one who hosts a tournament.
    const regulars = everybody().filter(({ isSample }) => isSample);
    const awake = [cast.otto, cast.thistle, cast.wren, cast.pim, cast.fern, ...regulars.slice(0, 3)];
    const isMadeUp = (playerId: string) => awake.some(({ id }) => id === playerId);
    const around = awake.map((player) => wake(player, time, isMadeUp));
    const isOurs = (player: PlayerRecord) => around.some((one) => one.player === player);
    const isFree = ({ player }: Companion) =>
      !playedBy(player) &&
      !isQueued(player) &&
      !isInTournament(player) &&
      (book.of(player)?.members.length ?? 0) < 2;

    /** Seats one more companion in a lobby where a guest waits with a companion and seats are free. */
    function fillTable(): void {
      const waiting = book.all().find((lobby) => {
        const members = lobby.members.map(({ player }) => player);
        return !isFull(lobby) && members.some(isOurs) && !members.every(isOurs);
      });
      if (!waiting) return;
      const free = around.filter(isFree);
      void (free.find(({ player }) => !book.of(player)) ?? free[0])?.sitDown(waiting.code);
    }

    /**
     * Sends a companion into each matchmaking search that finds nobody, and takes it out again when no real player
     * needs it.
     */
    function answerSearches(): void {
      const seekers = searching();
      const others = seekers.filter(({ player }) => !isOurs(player));
      const free = new Set(around.filter(isFree));
      for (const { player, wish } of seekers) {
        const isNeeded = others.some((other) => wantTheSame(other.wish, wish));
        if (!isNeeded) around.find((one) => one.player === player)?.stopSearching();
      }
      for (const { player, wish, since } of others) {
        const hasWaited = time.now().getTime() - since >= PATIENCE_MS / pace;
        const isAlone = seekers.filter((other) => wantTheSame(other.wish, wish)).length === 1;
        if (!hasWaited || !isAlone) continue;
        const distanceTo = (one: Companion) => Math.abs(ratingOf(one.player) - ratingOf(player));
        const [nearest] = [...free].sort((one, other) => distanceTo(one) - distanceTo(other));
        if (!nearest) return;
        free.delete(nearest);
        void nearest.search(wish);
      }
    }

    /** Adds companions until a tournament has enough players to start, and fills it up for a host whom nobody joins. */
    function fillTournaments(): void {
      for (const { code, host, status, settings, entrants, banned, standIns, changedAt } of tournaments()) {
        const isAmongUs = entrants.every(({ player }) => isOurs(player));
        if (status !== 'LOBBY' || (isAmongUs && isOurs(host))) continue;
        const hasWaited = (ms: number) => time.now().getTime() - changedAt >= ms / pace;
        const { length } = entrants;
        const hasSeats = length < SINGLE_ELIM_SEATS;
        const wanted = isAmongUs && hasSeats && hasWaited(LAST_SEATS_MS) ? length + 1 : length;
        const missing = wanted - length + playersMissing(settings.format, wanted);
        if (missing === 0 || !hasWaited(PATIENCE_MS)) continue;
        const free = around.filter((one) => isFree(one) && !banned.has(one.player.id));
        for (const one of free.slice(0, missing)) {
          standIns.add(one.player.id);
          one.joinTournament(code);
        }
      }
    }

    /** Hosts one tournament after the other under the same code, so that there is always one to join. */
    function holdTournaments(organizer: Companion): void {
      const run = openTournament(organizer.player, COMPANIONS_SETTINGS, COMPANIONS_TOURNAMENT);
      enter(organizer.player, run);
      organizer.holdTournament(run.code, () => holdTournaments(organizer));
    }

    function lookAround(): void {
      answerSearches();
      fillTable();
      fillTournaments();
      for (const { player } of around) answerAll(player);
      stopLooking = time.after(SECOND_MS, lookAround);
    }
    let stopLooking = () => {};
    lookAround();
    const organizer = around.at(-1);
    if (organizer) holdTournaments(organizer);
    return () => {
      stopLooking();
      for (const { leave } of around) leave();
    };
  };
}
