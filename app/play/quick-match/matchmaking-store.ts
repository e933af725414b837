/*
 * Holds the state of the player's search and keeps it in step with the matchmaking service.
 * `joinQueue` makes sure of the consent, attaches the socket listeners, shows the search as
 * running and only then asks the service; after that, server events move the status on. Leaving
 * takes effect locally at once, so status and proposal events that arrive late have to be
 * filtered. After an outage the store asks whether the search still exists.
 */
import {
  type MatchFound,
  type MatchmakingJoin,
  MatchmakingServerEvents,
  type ProposedMatch,
  QueueAnswer,
} from '#shared/api/matchmaking';
import type { GameType } from '#shared/games/game-types';
import { deviceNow } from '#shared/lib/now';
import { MatchmakingState } from '#shared/lobby/matchmaking';
import type { RankedTier } from '#shared/lobby/tiers';
import { latestRequest } from '../../core/async/latest-request';
import { askService } from '../../core/realtime/ask-service';
import { handleEvents } from '../../core/realtime/handle-events';
import { getConnectedSocket, getSocket } from '../../core/realtime/socket';
import { handleAgeGateError } from '../../core/session/age-gate';
import { createPlayerStore } from '../../core/session/player-store';
import { hasSafetyConsent } from '../../core/session/safety-consent';
import { ensureSafetyConsent, showSafetyConsent } from '../../safety/consent/consent-store';
import { rememberedFormat, rememberedGame, rememberSearch } from './remembered-choices';

const NOTICE_SHOWN_MS = 6000;
/**
 * Applies when a proposal comes without its own `confirmSeconds`.
 */
const CONFIRM_SECONDS = 20;

export interface PendingMatch extends Omit<ProposedMatch, 'confirmSeconds'> {
  /** In milliseconds since 1970. */
  deadlineAt: number;
  /**
   * Set as soon as the player accepts, without waiting for the service.
   */
  accepted: boolean;
}

interface SearchState {
  queueType: RankedTier | null;
  status: MatchmakingState;
  /** In seconds. */
  estimatedWaitSec: number | null;
  skillRatingRange: number;
  queuePosition: number;
  pendingMatch: PendingMatch | null;
  /** Shown for a few seconds. */
  queueNotice: string | null;
}

interface QueueState extends SearchState {
  gameType: GameType;
  format: string;
  /** Kept until `reset`, because the draft needs it. */
  matchResult: MatchFound | null;
  /**
   * The decks of the latest join, or empty if it had none. Leaving the queue keeps them.
   */
  queuedDeckIds: readonly string[];
  error: string | null;
}

/** The part of the request that the page provides. The store adds the rest. */
export type SearchRequest = Omit<MatchmakingJoin, 'confirmMatch' | 'gameType' | 'format'> &
  Partial<Pick<MatchmakingJoin, 'gameType' | 'format'>>;

interface MatchmakingStore extends QueueState {
  setGameType(gameType: GameType): void;
  setFormat(format: string): void;
  joinQueue(request: SearchRequest): Promise<void>;
  leaveQueue(): void;
  acceptMatch(): void;
  declineMatch(): void;
  reset(): void;
}

/**
 * The values that belong to one search. Spreading them ends the search but keeps the game, format,
 * decks, result and error, which aren't listed here.
 */
const NO_SEARCH: SearchState = {
  queueType: null,
  status: MatchmakingState.IDLE,
  estimatedWaitSec: null,
  skillRatingRange: 0,
  queuePosition: 0,
  pendingMatch: null,
  queueNotice: null,
};

/** The player's search for a quick match. */
export const useMatchmakingStore = createPlayerStore<MatchmakingStore>((set, get, ended) => {
  // These variables steer the event handlers and are never rendered, so they aren't part of the
  // state. `reset` doesn't change them.
  let isListening = false;
  let wasDropped = false;
  // True from the moment the player leaves until the next `joinQueue`.
  let hasLeft = false;
  const joins = latestRequest();

  // Ends the search with an error. A message from the age gate takes precedence over the service's
  // text, and if neither exists the error is `null`.
  function refused({ error, code }: QueueAnswer): void {
    const message = handleAgeGateError({ code })?.message ?? error ?? null;
    set({ ...NO_SEARCH, error: message });
    if (code === 'CAPTURE_CONSENT_REQUIRED') showSafetyConsent();
  }

  function showNotice(queueNotice: string): void {
    set({ queueNotice });
    setTimeout(() => {
      // Each notice has its own timer, so an older timer must not remove a newer text. If 'second'
      // replaces 'first' after 3 seconds, the timer of 'first' finds a different text and does
      // nothing.
      if (get().queueNotice === queueNotice) set({ queueNotice: null });
    }, NOTICE_SHOWN_MS);
  }

  // A refusal ends the search, and `resumed: true` keeps it but drops the proposal from before the
  // outage. `resumed: false` matters only while still searching, because the player can leave
  // during the request. An answer with none of these changes nothing.
  async function resume(): Promise<void> {
    const answer = await askService('matchmaking:resume', {}, QueueAnswer);
    if (answer?.error) refused(answer);
    else if (answer?.resumed) set({ pendingMatch: null });
    else if (answer?.resumed === false && get().status === MatchmakingState.SEARCHING) {
      set({ ...NO_SEARCH, error: 'Search stopped — search again' });
    }
  }

  function listen(): void {
    // Each join calls this function. A second set of listeners would handle every event twice.
    if (isListening) return;
    isListening = true;
    const stop = handleEvents(
      getConnectedSocket(),
      {
        'matchmaking:status'({ notice, ...status }) {
          const isCancelled = status.status === MatchmakingState.CANCELLED;
          // This event was sent before the service knew that the player has left the queue. It must not restart the
          // search.
          if (hasLeft && !(isCancelled && notice)) return;
          // A cancellation or a notice also removes the proposal. A plain update, such as a new
          // queue position, leaves it in place.
          set({ ...status, ...((isCancelled || notice) && { pendingMatch: null }) });
          if (notice && isCancelled) set({ error: notice, queueType: null });
          else if (notice) showNotice(notice);
        },
        'matchmaking:pending'({ confirmSeconds = CONFIRM_SECONDS, ...match }) {
          // Without this check, a late proposal would set a cancelled search back to searching.
          if (hasLeft) return;
          // The duration becomes a fixed point in time: 20 seconds, received at 1,000,000 ms, give
          // a deadline of 1,020,000 ms.
          set({
            status: MatchmakingState.SEARCHING,
            queueNotice: null,
            pendingMatch: { ...match, accepted: false, deadlineAt: deviceNow() + confirmSeconds * 1000 },
          });
        },
        'matchmaking:matched': (matchResult) =>
          set({
            status: MatchmakingState.MATCHED,
            matchResult,
            pendingMatch: null,
            queueNotice: null,
          }),
        'matchmaking:error': ({ message }) =>
          set({ status: MatchmakingState.IDLE, error: message || 'Matchmaking failed' }),
        disconnect() {
          wasDropped = true;
        },
        connect() {
          // Resumes only after a real outage during a search. The flag is cleared in any case, so
          // one outage causes at most one resume.
          if (wasDropped && get().status === MatchmakingState.SEARCHING) void resume();
          wasDropped = false;
        },
      },
      MatchmakingServerEvents,
    );
    // Ties the listeners to the life of this store: when `ended` is aborted, they are removed.
    ended.addEventListener('abort', stop);
  }

  function giveUp(): void {
    hasLeft = true;
    set({ ...NO_SEARCH, status: MatchmakingState.CANCELLED });
  }

  return {
    ...NO_SEARCH,
    gameType: rememberedGame(),
    format: rememberedFormat(rememberedGame()),
    matchResult: null,
    queuedDeckIds: [],
    error: null,

    setGameType: (gameType) => set({ gameType, format: rememberedFormat(gameType) }),
    setFormat: (format) => set({ format }),

    async joinQueue(request) {
      // If the player doesn't consent, no search starts and the state stays as it was.
      if (!hasSafetyConsent() && !(await ensureSafetyConsent())) return;
      // The store can end while the player is still deciding about the consent. Nothing may be set
      // or sent after that.
      if (ended.aborted) return;
      listen();
      hasLeft = false;
      const { gameType, format } = get();
      // The order matters: the request overrides the game and format of the store, and nothing in
      // the request can override `confirmMatch`.
      const join = { gameType, format, ...request, confirmMatch: true };
      // Set before the service is asked, so that the search is visible at once and `leaveQueue`
      // works while the answer is outstanding.
      set({
        status: MatchmakingState.SEARCHING,
        queueType: join.queueType,
        error: null,
        matchResult: null,
        pendingMatch: null,
        queueNotice: null,
        queuedDeckIds: join.deckIds ?? [],
      });
      rememberSearch(join);
      // Marks this join as the newest. If another one begins before the answer arrives, `isLatest`
      // is false and the old refusal can't end the new search.
      const isLatest = joins.begin();
      const answer = await askService('matchmaking:join', join, QueueAnswer);
      if (answer?.error && isLatest()) refused(answer);
    },

    leaveQueue() {
      // The status must be read before `giveUp` overwrites it. Only a running search is reported
      // to the service.
      if (get().status === MatchmakingState.SEARCHING) getSocket().emit('matchmaking:leave');
      giveUp();
    },

    acceptMatch() {
      const { pendingMatch } = get();
      if (!pendingMatch || pendingMatch.accepted) return;
      // Marked before sending, so that a second click stops at the check above.
      set({ pendingMatch: { ...pendingMatch, accepted: true } });
      getSocket().emit('matchmaking:accept', { matchId: pendingMatch.matchId });
    },

    declineMatch() {
      const { pendingMatch } = get();
      if (!pendingMatch) return;
      getSocket().emit('matchmaking:decline', { matchId: pendingMatch.matchId });
      // Declining ends the whole search, not just this proposal.
      giveUp();
    },

    // Clears the result as well, which leaving doesn't do. The game and format stay, and the
    // service isn't told.
    reset: () => set({ ...NO_SEARCH, matchResult: null, queuedDeckIds: [], error: null }),
  };
});
