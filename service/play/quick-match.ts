/*
 * Keeps the players who want a quick match in a queue and brings two of them together when their
 * wishes agree and their ratings are close enough. Each search has its own loop that looks again
 * every few seconds, and the permitted distance between ratings grows with the wait. A pair first
 * gets a proposal; only when both accept do they leave the queue and go on to `foundMatches`. The
 * `seekers` map holds at most one search per player and is the shared state behind it all, so
 * timers and handlers check that an entry is still the current one before they act.
 */
import { randomUUID } from 'node:crypto';
import {
  MatchmakingCommands,
  type MatchmakingJoin,
  type MatchmakingStatus,
  type QueueAnswer,
} from '#shared/api/matchmaking';
import type { PlayerRecord } from '#shared/api/players';
import { formatOrDefault } from '#shared/formats/formats';
import { isWebcamGame } from '#shared/games/catalog';
import { hasHeroes } from '#shared/games/has-heroes';
import { MINUTE_MS, SECOND_MS } from '#shared/lib/dates';
import { deckCountValid, deckMatchesFormat } from '#shared/lobby/deck-modes';
import { DraftMode, dtFormatToDraftMode } from '#shared/lobby/draft-modes';
import { MatchmakingState } from '#shared/lobby/matchmaking';
import { ratingOf } from '#shared/stats/skill-rating';
import { accounts } from '../accounts/accounts';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { type RootConnection, rootNamespace } from '../realtime/root-namespace';
import { admissionRefusal } from './admission';
import { decks } from './decks';
import { type Found, foundMatches } from './found-matches';
import { lobbies } from './lobbies';
import { isEverybodyReady } from './lobby-book';

const CONFIRM_SECONDS = 20;
const LOOK_AGAIN_MS = 3 * SECOND_MS;
/** How long a disconnected player keeps their place in the queue. */
const PLACE_KEPT_MS = MINUTE_MS;

const SEARCHES_ELSEWHERE = 'You are searching in another window now.';

/**
 * The permitted distance between two ratings, at the start and how much it grows per second: 100
 * at once, 320 after 22 seconds.
 */
const FIRST_RANGE = 100;
const WIDER_EACH_SECOND = 10;

/**
 * One player's search. It belongs to a connection and not just to a player, so that another window
 * can take it over.
 */
interface Seeker extends Found {
  since: number;
  /** The match that was proposed to the player and isn't accepted by both yet. */
  proposal: Proposal | null;
  /**
   * Cancels the timer that removes a disconnected player from the queue. Null while the client is searching: after a
   * reconnect it must first send `matchmaking:resume`, as a restarted client doesn't search.
   */
  stopWaiting: (() => void) | null;
}

/**
 * Both seekers point to the same proposal, and it ends for both at once: by acceptance, refusal,
 * departure or time.
 */
interface Proposal {
  id: string;
  seekers: readonly [Seeker, Seeker];
  /**
   * A set, so accepting twice counts once and one player can't confirm for both.
   */
  accepted: Set<Seeker>;
  stopTimer(): void;
}

/** Only random heroes depend on `selectionMode`; otherwise the format decides how heroes are chosen. */
function resolvedMode({ gameType, format, selectionMode = DraftMode.DRAFT }: MatchmakingJoin): DraftMode {
  // Games without heroes keep the requested mode. For the others the format decides, unless it has
  // no mode of its own.
  if (!hasHeroes(gameType) || selectionMode === DraftMode.RANDOM) return selectionMode;
  return dtFormatToDraftMode(format) ?? selectionMode;
}

/** Two players are only matched if these values are equal. */
const termsOf = ({ gameType, format, queueType, selectionMode, deckMode }: MatchmakingJoin) =>
  [gameType, format, queueType, selectionMode, deckMode].join();

/** True if the two can be matched, apart from their ratings. */
export const wantTheSame = (one: MatchmakingJoin, other: MatchmakingJoin) => termsOf(one) === termsOf(other);

/** The matchmaking queue. */
export function quickMatch({ use }: Ground) {
  const time = use(clock);
  const { byId } = use(accounts);
  const { io, handle } = use(rootNamespace);
  const { of: decksOf } = use(decks);
  const { book, leave: leaveLobby } = use(lobbies);
  const { open, missed, forget } = use(foundMatches);
  const seekers = new Map<string, Seeker>();

  const waitOf = ({ since }: Seeker) => (time.now().getTime() - since) / SECOND_MS;
  const rangeOf = (seeker: Seeker) => Math.round(FIRST_RANGE + waitOf(seeker) * WIDER_EACH_SECOND);
  // Leaves out players with an open proposal and those without a connection. Both stay in the map
  // and keep their place.
  const free = () => [...seekers.values()].filter(({ proposal, stopWaiting }) => !proposal && !stopWaiting);

  function tell({ connectionId }: Seeker, status: MatchmakingStatus): void {
    io.to(connectionId).emit('matchmaking:status', status);
  }

  // The estimated wait falls from 30 seconds to a minimum of 5, which is reached after 25. The
  // position follows the order in which the map was filled, so a player whose proposal was
  // withdrawn hasn't lost their place.
  function tellSearch(seeker: Seeker, notice?: string): void {
    tell(seeker, {
      status: MatchmakingState.SEARCHING,
      estimatedWaitSec: Math.max(5, 30 - Math.round(waitOf(seeker))),
      skillRatingRange: rangeOf(seeker),
      queuePosition: [...seekers.values()].indexOf(seeker) + 1,
      ...(notice && { notice }),
    });
  }

  // Without a notice the client is told nothing, which suits players who left by themselves.
  function drop(seeker: Seeker, notice?: string): void {
    seekers.delete(seeker.player.id);
    if (notice === undefined) return;
    tell(seeker, {
      status: MatchmakingState.CANCELLED,
      estimatedWaitSec: null,
      skillRatingRange: 0,
      queuePosition: 0,
      notice,
    });
  }

  function isMatch(one: Seeker, other: Seeker): boolean {
    const distance = Math.abs(ratingOf(one.player) - ratingOf(other.player));
    // The wider of the two ranges counts. With ratings 250 apart, one player who has waited 15
    // seconds (100 + 150) is enough, even if the other has just joined.
    return wantTheSame(one.wish, other.wish) && distance <= Math.max(rangeOf(one), rangeOf(other));
  }

  function pairUp(): void {
    for (const one of free()) {
      const other = free().find((seeker) => seeker !== one && isMatch(one, seeker));
      // The outer list was made before the loop, so `one` may have been paired in an earlier
      // round. `other` comes from a fresh list and can't have a proposal.
      if (!one.proposal && other) propose([one, other]);
    }
  }

  function propose(pair: Proposal['seekers']): void {
    const proposal: Proposal = {
      id: randomUUID(),
      seekers: pair,
      accepted: new Set(),
      stopTimer: time.after(CONFIRM_SECONDS * SECOND_MS, () => {
        // Players who answered search on, the late ones are removed. The withdrawal first tells
        // both that the search goes on, so the removal must follow it for the late ones to end up
        // with the cancelled status.
        const late = pair.filter((seeker) => !proposal.accepted.has(seeker));
        withdraw(proposal, "Your opponent didn't answer. The search goes on.");
        for (const seeker of late) drop(seeker, "You didn't accept the match in time.");
      }),
    };
    for (const seeker of pair) {
      seeker.proposal = proposal;
      const [rival] = pair.filter((one) => one !== seeker);
      if (!rival) continue;
      // `join` has already resolved the mode in the wish, so the same value serves below as the
      // resolved one.
      const { queueType, selectionMode, deckMode } = seeker.wish;
      io.to(seeker.connectionId).emit('matchmaking:pending', {
        matchId: proposal.id,
        opponent: { displayName: rival.player.displayName, skillRating: ratingOf(rival.player) },
        queueType,
        selectionMode,
        resolvedSelectionMode: selectionMode,
        deckMode,
        confirmSeconds: CONFIRM_SECONDS,
      });
    }
  }

  /** Withdraws a proposal. Both players search on, except for `leaving`, and are shown the notice. */
  function withdraw(proposal: Proposal, notice: string, leaving?: Seeker): void {
    proposal.stopTimer();
    for (const seeker of proposal.seekers) {
      seeker.proposal = null;
      if (seeker !== leaving) tellSearch(seeker, notice);
    }
  }

  function leave(seeker: Seeker, notice?: string): void {
    // The opponent must be released first, or they would stay bound to a proposal that can't be
    // accepted by both any more.
    if (seeker.proposal) withdraw(seeker.proposal, 'Your opponent left. The search goes on.', seeker);
    drop(seeker, notice);
  }

  function bringTogether({ seekers: pair, stopTimer }: Proposal): void {
    // Otherwise the time limit would still fire and send both back to a search that is over.
    stopTimer();
    for (const { player } of pair) seekers.delete(player.id);
    open(pair);
  }

  function refusalOf({ player, wish: { gameType, deckMode }, decks }: Omit<Found, 'connectionId'>) {
    const account = byId(player.id);
    const refusal = account && admissionRefusal(account, time.now());
    if (refusal) return refusal;
    if (!isWebcamGame(gameType)) return { error: 'This game has no quick match.' };
    // Only games without heroes need decks, and only if the wish names a deck mode.
    const isMissingDecks = !hasHeroes(gameType) && deckMode && !deckCountValid(deckMode, decks.length);
    return isMissingDecks ? { error: 'Choose your decks first.' } : null;
  }

  function join({ id: connectionId, data: { player } }: RootConnection, given: MatchmakingJoin): QueueAnswer {
    const { gameType, deckIds = [] } = given;
    const format = formatOrDefault(gameType, given.format)?.id ?? '';
    const wish = { ...given, format, selectionMode: resolvedMode({ ...given, format }) };
    const brought = decksOf(player).filter(
      (deck) => deckIds.includes(deck.id) && deckMatchesFormat(deck, gameType, format),
    );
    // Checked before anything is changed, so a refused wish leaves an earlier search running.
    const refusal = refusalOf({ player, wish, decks: brought });
    if (refusal) return refusal;
    const before = seekers.get(player.id);
    // The notice is only for another window. A new search from the same connection replaces the
    // old one silently.
    if (before) leave(before, before.connectionId === connectionId ? undefined : SEARCHES_ELSEWHERE);
    forget(player);
    // A player who searches again has given up the match that was made for them before.
    const seat = book.of(player);
    // A lobby that is still waiting for somebody to be ready keeps the player's seat.
    if (seat && isEverybodyReady(seat)) leaveLobby(player);
    const seeker: Seeker = {
      player,
      connectionId,
      wish,
      decks: brought,
      since: time.now().getTime(),
      proposal: null,
      stopWaiting: null,
    };
    seekers.set(player.id, seeker);
    tellSearch(seeker);
    lookAgain(seeker);
    return {};
  }

  function lookAgain(seeker: Seeker): void {
    // Compares the object and not just the player, so the loop of a replaced search ends here
    // instead of running beside the new one.
    if (seekers.get(seeker.player.id) !== seeker) return;
    if (!seeker.proposal) {
      pairUp();
      if (!seeker.proposal) tellSearch(seeker);
    }
    // Goes on while a proposal is open too, so the search continues by itself if the proposal is
    // withdrawn.
    time.after(LOOK_AGAIN_MS, () => lookAgain(seeker));
  }

  handle(MatchmakingCommands, (connection) => {
    const { player } = connection.data;
    // Undefined if the search now belongs to another window, so commands from an old window have
    // no effect on it.
    const own = () => {
      const seeker = seekers.get(player.id);
      return seeker?.connectionId === connection.id ? seeker : undefined;
    };
    /** This connection's search, if the proposal that the player answers is still open. */
    const asked = (matchId: string) => {
      const seeker = own();
      return seeker?.proposal?.id === matchId ? { seeker, proposal: seeker.proposal } : null;
    };

    connection.on('disconnect', () => {
      const seeker = own();
      if (!seeker) return;
      // The opponent is released at once, while this entry stays in the map for a minute so that
      // the player can come back to it.
      if (seeker.proposal)
        withdraw(seeker.proposal, 'Your opponent lost the connection. The search goes on.', seeker);
      seeker.stopWaiting?.();
      seeker.stopWaiting = time.after(PLACE_KEPT_MS, () => {
        // If the search was replaced or taken over by another connection in the meantime, `own` no
        // longer returns it and nothing is removed.
        if (own() === seeker) leave(seeker);
      });
    });

    return {
      'matchmaking:join': (wish) => join(connection, wish),
      'matchmaking:resume'(): QueueAnswer {
        const seeker = seekers.get(player.id);
        if (seeker) {
          seeker.stopWaiting?.();
          seeker.stopWaiting = null;
          // Takes the search over for this connection. `since` is unchanged, so the waiting time
          // and the range carry on from before.
          seeker.connectionId = connection.id;
          tellSearch(seeker);
        }
        // Only looked up without a search, as a player who is searching has given up earlier
        // matches.
        const match = seeker ? undefined : missed(player);
        if (match) connection.emit('matchmaking:matched', match);
        return { resumed: Boolean(seeker ?? match) };
      },
      'matchmaking:leave'() {
        const seeker = own();
        if (seeker) leave(seeker);
      },
      'matchmaking:accept'({ matchId }) {
        const answer = asked(matchId);
        if (!answer) return;
        const { seeker, proposal } = answer;
        proposal.accepted.add(seeker);
        if (proposal.accepted.size === proposal.seekers.length) bringTogether(proposal);
      },
      'matchmaking:decline'({ matchId }) {
        const answer = asked(matchId);
        if (!answer) return;
        // The opponent is told and searches on; the player who declined is then removed without a
        // message.
        withdraw(answer.proposal, 'Your opponent declined. The search goes on.', answer.seeker);
        drop(answer.seeker);
      },
    };
  });

  return {
    // Also true during a proposal and while a disconnected player's place is kept, unlike
    // `searching`, which leaves both out.
    isQueued: ({ id }: PlayerRecord) => seekers.has(id),
    /** All players who are searching, with their wishes and when they began. */
    searching: () => free().map(({ player, wish, since }) => ({ player, wish, since })),
  };
}
