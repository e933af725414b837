/*
 * Loads matches, reels and single replays from the service, and plays a replay by advancing an
 * index over its events. Playback runs on an interval that is kept outside the state, so
 * `isPlaying` and the interval have to be changed together. Loading or closing a replay resets
 * both, and reaching the last event pauses. Loads and deletions report failures through one shared
 * `error`, which each of them clears when it starts; saving a reel rejects instead, so that its
 * form can show the text.
 */
import {
  type NewReel,
  Reel,
  type ReplayEvent,
  ReplayGameEntry,
  type ReplayMetadata,
  ReplayRecord,
} from '#shared/api/replays';
import { clamp } from '#shared/lib/numbers';
import { list, nothing, optional } from '#shared/lib/reading';
import { messageOf } from '../../core/api/answers';
import { callService, isRefusal } from '../../core/api/call-service';
import { jsonRequest } from '../../core/api/json-request';
import { latestRequest } from '../../core/async/latest-request';
import { createPlayerStore } from '../../core/session/player-store';

/**
 * The literal types make `ReplaySpeed` a union of these numbers. The controls show a button for
 * each, in this order.
 */
export const REPLAY_SPEEDS = [0.25, 0.5, 1, 2, 4] as const;
type ReplaySpeed = (typeof REPLAY_SPEEDS)[number];

/** The time per event at normal speed. */
const EVENT_MS = 500;
/** The number of recent matches to load. */
const GAMES_ASKED = 50;

interface ReplayState {
  /** Null until loaded, like `reels`. */
  games: readonly ReplayGameEntry[] | null;
  metadata: ReplayMetadata | null;
  events: readonly ReplayEvent[];
  /**
   * Zero-based, and 0 while there are no events.
   */
  currentEventIndex: number;
  isPlaying: boolean;
  playbackSpeed: ReplaySpeed;
  reels: readonly Reel[] | null;
  gamesLoading: boolean;
  replayLoading: boolean;
  reelsLoading: boolean;
  /** Why the last request failed. */
  error: string | null;
}

interface ReplayStore extends ReplayState {
  loadGames(playerId: string): Promise<void>;
  loadReplay(gameId: string): Promise<void>;
  closeReplay(): void;
  play(): void;
  pause(): void;
  stepForward(): void;
  stepBack(): void;
  seekTo(index: number): void;
  setSpeed(speed: ReplaySpeed): void;
  loadReels(playerId: string): Promise<void>;
  /** Rejects with an error text that can be shown. */
  saveReel(reel: NewReel): Promise<void>;
  deleteReel(id: string): Promise<void>;
}

/**
 * The part of the state that belongs to one opened replay. The speed isn't in it, so the player's
 * choice carries over to the next replay.
 */
const CLOSED = { metadata: null, events: [], currentEventIndex: 0, isPlaying: false };

const INITIAL: ReplayState = {
  ...CLOSED,
  games: null,
  reels: null,
  playbackSpeed: 1,
  gamesLoading: false,
  replayLoading: false,
  reelsLoading: false,
  error: null,
};

/** The replays and saved reels of the signed-in player. */
export const useReplayStore = createPlayerStore<ReplayStore>((set, get, ended) => {
  let timer: ReturnType<typeof setInterval> | undefined;
  // Tells whether a load is still the latest one; a later `begin` or a `cancel` makes its answer
  // unwanted.
  const openings = latestRequest();

  const stop = () => clearInterval(timer);
  // Without this the interval would keep ticking after `ended` is aborted.
  ended.addEventListener('abort', stop);

  // Clears the previous interval first, so two never run at once. The speed is read here: 0.25
  // gives a tick every 2000 ms, 4 one every 125 ms.
  function start(): void {
    stop();
    timer = setInterval(() => {
      const { currentEventIndex: index, events, pause } = get();
      // The last event stays current for one full interval before playback pauses.
      if (index >= events.length - 1) pause();
      else set({ currentEventIndex: index + 1 });
    }, EVENT_MS / get().playbackSpeed);
  }

  // A step beyond either end does nothing and doesn't pause either.
  function step(by: 1 | -1): void {
    const { currentEventIndex, events, pause } = get();
    const next = currentEventIndex + by;
    if (next < 0 || next >= events.length) return;
    pause();
    set({ currentEventIndex: next });
  }

  const fail = (error: unknown) => set({ error: messageOf(error) });

  return {
    ...INITIAL,

    async loadGames(playerId) {
      set({ gamesLoading: true, error: null });
      const path = `/api/games?playerId=${encodeURIComponent(playerId)}&limit=${GAMES_ASKED}`;
      const options = { failure: 'Could not load your games.' };
      // `fail` handles the rejection, so the loading flag is reset after a failure too, and a list
      // loaded earlier is kept.
      await callService(path, list(ReplayGameEntry), options).then((games) => set({ games }), fail);
      set({ gamesLoading: false });
    },

    async loadReplay(gameId) {
      const isWanted = openings.begin();
      stop();
      // Clears the previous match at once, so its events aren't shown under the new address while
      // loading.
      set({ ...CLOSED, replayLoading: true, error: null });
      const path = `/api/games/${encodeURIComponent(gameId)}/replay`;
      const replay = await callService(path, ReplayRecord, { failure: 'Could not load this replay.' }).catch(
        (error) => {
          // With these statuses the match has no replay, or only an invalid one: that isn't an error to show.
          if (isWanted() && error.status !== 404 && error.status !== 200) fail(error);
          return CLOSED;
        },
      );
      // An outdated answer must not touch `replayLoading` either, because the flag then belongs to
      // the newer load. After a failure `replay` is `CLOSED`, which leaves the metadata null.
      if (isWanted()) set({ ...replay, replayLoading: false });
    },

    closeReplay() {
      // Without this, an answer still on its way would open the replay again. The cancelled load
      // won't reset `replayLoading`, so it is done here.
      openings.cancel();
      stop();
      set({ ...CLOSED, replayLoading: false });
    },

    play() {
      const { currentEventIndex, events } = get();
      // Also covers a replay without events, because 0 >= -1.
      if (currentEventIndex >= events.length - 1) return;
      set({ isPlaying: true });
      start();
    },

    pause() {
      stop();
      set({ isPlaying: false });
    },

    stepForward: () => step(1),
    stepBack: () => step(-1),

    // With 3 events, 99 becomes 2 and -1 becomes 0. The interval isn't touched, so playback goes
    // on from the new position.
    seekTo: (index) =>
      set(({ events }) => ({ currentEventIndex: clamp(index, 0, Math.max(0, events.length - 1)) })),

    setSpeed(playbackSpeed) {
      set({ playbackSpeed });
      // A running interval keeps its old delay, so it has to be replaced.
      if (get().isPlaying) start();
    },

    async loadReels(playerId) {
      set({ reelsLoading: true, error: null });
      const path = `/api/reels?playerId=${encodeURIComponent(playerId)}`;
      const options = { failure: 'Could not load your reels.' };
      await callService(path, list(Reel), options).then((reels) => set({ reels }), fail);
      set({ reelsLoading: false });
    },

    async saveReel(reel) {
      const request = {
        ...jsonRequest<NewReel>('POST', reel),
        failure: 'Could not save the reel.',
        creates: true,
      };
      // Without a reel in the answer, it was saved nevertheless. The list is reloaded when its page is opened.
      const saved = await callService('/api/reels', optional(Reel), request);
      // A list that isn't loaded stays null; a list with just the new reel would pass for the
      // complete one.
      if (saved) set(({ reels }) => ({ reels: reels && [saved, ...reels] }));
    },

    async deleteReel(id) {
      set({ error: null });
      const request = { method: 'DELETE', failure: 'Could not delete the reel.' };
      try {
        await callService(`/api/reels/${encodeURIComponent(id)}`, nothing, request).catch((error) => {
          // It was already deleted, e.g. in another window.
          if (!isRefusal(error) || error.status !== 404) throw error;
        });
        // Reached after a 404 as well, so a reel that is already gone disappears from the list.
        set(({ reels }) => ({ reels: reels?.filter((reel) => reel.id !== id) }));
      } catch (error) {
        fail(error);
      }
    },
  };
});
