import { type CreatePlayerRequest, EditedPlayer, NewPlayer, type ProfilePatch } from '#shared/api/players';
import { mergeLists } from '#shared/lib/merging';
import { messageOf } from '../api/answers';
import { quietFetch } from '../api/authed-fetch';
import { callService } from '../api/call-service';
import { jsonRequest } from '../api/json-request';
import { getPlayer, newestPlayer, patchPlayer, playerPath, putCollection } from '../api/player-requests';
import { useAuthStore } from '../session/auth-store';
import { fetchMe } from '../session/fetch-me';
import { createPlayerStore } from '../session/player-store';
import { sessionPlayerId, sessionToken, setSessionPlayerId } from '../session/session';
import { type PlayerProfile, playerProfile, withEdits } from './player-profile';

interface ProfileState {
  profile: PlayerProfile | null;
  /** The saved collection, while the profile contains unsaved changes by `toggleCharacter`. Otherwise null. */
  savedCollection: readonly string[] | null;
  isLoading: boolean;
  /** True if the profile could not be loaded because of a server or network error. */
  hasFailed: boolean;
  /** Why the last edit failed. Shown by the screen that requested it. */
  error: string | null;
}

interface ProfileStore extends ProfileState {
  /** Default: the signed-in player. */
  loadProfile(id?: string): Promise<void>;
  createProfile(displayName: string): Promise<string>;
  updateProfile(changes: ProfilePatch): Promise<void>;
  /** Changes the collection without saving it; see `setCollection`. */
  toggleCharacter(slug: string, owned: boolean): void;
  setCollection(characterIds: readonly string[]): Promise<void>;
  uploadAvatar(file: File): Promise<void>;
  getPlayerId(): string | null;
  reset(): void;
}

/** Players can add heroes in a second window while the main one shows a lobby or a draft. */
const windows = new BroadcastChannel('qlmr.profile');

const INITIAL: ProfileState = {
  profile: null,
  savedCollection: null,
  isLoading: false,
  hasFailed: false,
  error: null,
};

export const useProfileStore = createPlayerStore<ProfileStore>((set, get, ended) => {
  /**
   * Loads are numbered. Answers to loads up to the number `outdated` are ignored, because newer data or a change has
   * replaced them.
   */
  let begun = 0;
  let outdated = 0;

  function change(apply: (profile: PlayerProfile) => PlayerProfile) {
    const { profile } = get();
    if (!profile) return;
    outdated = begun;
    set({ profile: apply(profile), isLoading: false });
  }

  /** Sends an edit and applies the answer. Returns false if the request failed or another player has signed in. */
  async function edit(send: (playerId: string) => Promise<EditedPlayer>): Promise<boolean> {
    const { profile } = get();
    if (!profile) return false;
    set({ error: null });
    try {
      const answer = await send(profile.id);
      windows.postMessage(profile.id);
      change((now) => withEdits(now, answer));
      const displayName = get().profile?.displayName;
      if (displayName && !ended.aborted) useAuthStore.setState({ displayName });
      return true;
    } catch (error) {
      set({ error: messageOf(error) });
      return false;
    }
  }

  return {
    ...INITIAL,
    // If there is a session, start with true: otherwise the frame would offer to sign in until the profile is
    // requested.
    isLoading: sessionToken() !== null,

    async loadProfile(id = sessionPlayerId() ?? undefined) {
      begun += 1;
      const number = begun;
      set({ isLoading: true, error: null });
      const player = id ? await getPlayer(id).catch(() => null) : null;
      const record = player ?? (await fetchMe().catch(() => undefined));
      if (ended.aborted || number <= outdated) return;
      if (record === null && sessionToken()) {
        useAuthStore.getState().logout();
        useAuthStore.setState({ error: 'You have been signed out. Please sign in again.' });
        return;
      }
      outdated = number;
      // Only an answer tells whose session it is, a server error doesn't.
      if (!player && record !== undefined) setSessionPlayerId(record?.id ?? null);
      const profile = record ? playerProfile(record) : null;
      set({ profile, savedCollection: null, isLoading: false, hasFailed: record === undefined });
    },

    async createProfile(displayName) {
      set({ isLoading: true, error: null });
      try {
        const record = await callService('/api/players', NewPlayer, {
          ...jsonRequest<CreatePlayerRequest>('POST', { displayName }),
          via: fetch,
          failure: 'Failed to create profile',
          ignoresReason: true,
        });
        if (!ended.aborted) setSessionPlayerId(record.id);
        set({ profile: playerProfile(record), isLoading: false, hasFailed: false });
        return record.id;
      } catch (error) {
        set({ error: messageOf(error), isLoading: false });
        throw error;
      }
    },

    async updateProfile(changes) {
      await edit((playerId) => patchPlayer(playerId, changes));
    },

    toggleCharacter(slug, owned) {
      const { profile, savedCollection } = get();
      if (profile && !savedCollection) set({ savedCollection: profile.collection });
      change((before) => {
        const others = before.collection.filter((entry) => entry !== slug);
        return { ...before, collection: owned ? [...others, slug] : others };
      });
    },

    async setCollection(characterIds) {
      const before = get().savedCollection ?? get().profile?.collection ?? [];
      const saved = await edit(async (playerId) => {
        const newest = await newestPlayer(playerId);
        await putCollection(playerId, mergeLists(before, characterIds, newest?.collection ?? before));
        return {};
      });
      if (!saved) return;
      set({ savedCollection: null });
      await get().loadProfile(get().profile?.id);
    },

    async uploadAvatar(file) {
      const body = new FormData();
      body.append('file', file);
      await edit((playerId) =>
        callService(`${playerPath(playerId)}/avatar`, EditedPlayer, {
          method: 'POST',
          body,
          via: quietFetch,
          failure: (status) => `Upload failed (${status})`,
        }),
      );
    },

    getPlayerId: sessionPlayerId,

    reset() {
      outdated = begun;
      setSessionPlayerId(null);
      set(INITIAL);
    },
  };
});

windows.onmessage = ({ data: changedId }: MessageEvent<string>) => {
  const { profile, savedCollection, loadProfile } = useProfileStore.getState();
  // Keep unsaved ticks.
  if (profile?.id === changedId && !savedCollection) void loadProfile();
};
