import type { CollectionRequest, CreatePlayerRequest, PlayerChanges } from '#shared/api/players';
import type { UnknownRecord } from '#shared/lib/records';
import { acceptedRecord, messageOf, readRecord } from '../api/answers';
import { authedFetch, authHeader } from '../api/authed-fetch';
import { jsonRequest } from '../api/json-request';
import { SERVER_ORIGIN } from '../api/origin';
import { patchPlayer, playerUrl } from '../api/player-requests';
import { type Account, isAccount } from '../session/account';
import { fetchMe } from '../session/fetch-me';
import { createPlayerStore } from '../session/player-store';
import { sessionPlayerId, setSessionPlayerId } from '../session/session';
import { type PlayerProfile, playerProfile, withEdits } from './player-profile';

interface ProfileState {
  profile: PlayerProfile | null;
  isLoading: boolean;
  /** Why the last edit failed, for the screen that asked for it. */
  error: string | null;
}

interface ProfileStore extends ProfileState {
  /** The signed-in player's own, unless an id is given. */
  loadProfile(id?: string): Promise<void>;
  createProfile(displayName: string): Promise<string>;
  updateProfile(changes: PlayerChanges): Promise<void>;
  /** Changes the held collection only; `setCollection` saves. */
  toggleCharacter(slug: string, owned: boolean): void;
  setCollection(characterIds: string[]): Promise<void>;
  uploadAvatar(file: File): Promise<void>;
  getPlayerId(): string | null;
  reset(): void;
}

const INITIAL: ProfileState = { profile: null, isLoading: false, error: null };

async function readPlayer(response: Response): Promise<Account | null> {
  const record = response.ok ? await readRecord(response) : null;
  return isAccount(record) ? record : null;
}

async function fetchPlayer(id: string): Promise<Account | null> {
  return readPlayer(await authedFetch(playerUrl(id)));
}

export const useProfileStore = createPlayerStore<ProfileStore>((set, get, ended) => {
  /** Loads are numbered, so that none brings back what a newer one or a change has replaced. */
  let begun = 0;
  let outdated = 0;

  function change(apply: (profile: PlayerProfile) => PlayerProfile) {
    const { profile } = get();
    if (!profile) return;
    outdated = begun;
    set({ profile: apply(profile), isLoading: false });
  }

  /** Sends an edit of the held profile and takes over the answer; false when it failed or came too late. */
  async function edit(send: (playerId: string) => Promise<UnknownRecord>): Promise<boolean> {
    const { profile } = get();
    if (!profile) return false;
    set({ error: null });
    try {
      const answer = await send(profile.id);
      if (ended.aborted) return false;
      change((now) => withEdits(now, answer));
      return true;
    } catch (error) {
      set({ error: messageOf(error) });
      return false;
    }
  }

  return {
    ...INITIAL,

    async loadProfile(id = sessionPlayerId() ?? undefined) {
      begun += 1;
      const number = begun;
      set({ isLoading: true, error: null });
      const player = id ? await fetchPlayer(id).catch(() => null) : null;
      const record = player ?? (await fetchMe().catch(() => null));
      if (ended.aborted || number <= outdated) return;
      outdated = number;
      if (!player) setSessionPlayerId(record?.id ?? null);
      set({ profile: record && playerProfile(record), isLoading: false });
    },

    async createProfile(displayName) {
      set({ isLoading: true, error: null });
      try {
        const request = jsonRequest<CreatePlayerRequest>('POST', { displayName });
        const record = await readPlayer(await fetch(`${SERVER_ORIGIN}/api/players`, request));
        if (!record) throw new Error('Failed to create profile');
        if (!ended.aborted) setSessionPlayerId(record.id);
        set({ profile: playerProfile(record), isLoading: false });
        return record.id;
      } catch (error) {
        set({ error: messageOf(error), isLoading: false });
        throw error;
      }
    },

    async updateProfile(changes) {
      await edit(async (playerId) => {
        const response = await patchPlayer(playerId, changes);
        return acceptedRecord(response, `Save failed (${response.status})`);
      });
    },

    toggleCharacter(slug, owned) {
      change((profile) => {
        const others = profile.collection.filter((entry) => entry !== slug);
        return { ...profile, collection: owned ? [...others, slug] : others };
      });
    },

    async setCollection(characterIds) {
      const saved = await edit(async (playerId) => {
        const request = jsonRequest<CollectionRequest>('PUT', { characterIds });
        const response = await authedFetch(`${playerUrl(playerId)}/collection`, request);
        await acceptedRecord(response, 'Failed to update collection');
        return {};
      });
      if (saved) await get().loadProfile(get().profile?.id);
    },

    async uploadAvatar(file) {
      await edit(async (playerId) => {
        const body = new FormData();
        body.append('file', file);
        const url = `${playerUrl(playerId)}/avatar`;
        const response = await fetch(url, { method: 'POST', headers: authHeader(), body });
        return acceptedRecord(response, `Upload failed (${response.status})`);
      });
    },

    getPlayerId: sessionPlayerId,

    reset() {
      outdated = begun;
      setSessionPlayerId(null);
      set(INITIAL);
    },
  };
});
