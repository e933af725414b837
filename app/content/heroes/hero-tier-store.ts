import { HeroTiersPayload, TierVoteAnswer, type TierVoteRequest } from '#shared/api/hero-tiers';
import type { HeroTier } from '#shared/codex/hero-tiers';
import { ownValue } from '#shared/lib/records';
import { singleFlight } from '#shared/lib/single-flight';
import { callService, FailedCall } from '../../core/api/call-service';
import { jsonRequest } from '../../core/api/json-request';
import { useAuthStore } from '../../core/session/auth-store';
import { createPlayerStore } from '../../core/session/player-store';

type Votes = HeroTiersPayload['mine'];

interface HeroTierStore {
  /** Contains the player's votes as they were clicked, even before the service has confirmed them. */
  payload: HeroTiersPayload | null;
  loading: boolean;
  /** Why loading failed. */
  error: string | null;
  voteError: string | null;
  /** The service refused a vote because the player's e-mail address isn't verified. */
  unverified: boolean;
  /** Does nothing if the tiers are already loaded, unless `force` is set. */
  load(force?: boolean): Promise<void>;
  vote(slug: string, tier: HeroTier): Promise<void>;
  /** Removes the player's vote for the hero. */
  clear(slug: string): Promise<void>;
}

/** The tiers of all heroes by the votes of the community, and the player's own votes. */
export const useHeroTierStore = createPlayerStore<HeroTierStore>((set, get) => {
  /** The player's votes as last confirmed by the service. Restored if a request fails. */
  let confirmed: Votes = {};
  /** Slug → number of changes to the vote. Only the answer to the last change is applied. */
  const changeCounts = new Map<string, number>();

  const loadTiers = singleFlight(async () => {
    set({ loading: true, error: null });
    try {
      const payload = await callService('/api/hero-tiers', HeroTiersPayload);
      confirmed = payload.mine;
      set({ payload, loading: false });
    } catch {
      set({ error: 'Failed to load hero tiers', loading: false });
    }
  });

  function changePayload(change: (payload: HeroTiersPayload) => Partial<HeroTiersPayload>) {
    set(({ payload }) => ({ payload: payload && { ...payload, ...change(payload) } }));
  }
  const showVote = (slug: string, tier: HeroTier | null) =>
    changePayload(({ mine }) => ({ mine: withVote(mine, slug, tier) }));

  async function changeVote(slug: string, tier: HeroTier | null, request: RequestInit) {
    if (!get().payload) return;
    const count = (changeCounts.get(slug) ?? 0) + 1;
    changeCounts.set(slug, count);
    const isLatest = () => changeCounts.get(slug) === count;

    set({ voteError: null });
    showVote(slug, tier);
    try {
      const path = `/api/hero-tiers/${encodeURIComponent(slug)}`;
      const { hero, mine } = await callService(path, TierVoteAnswer, request);
      confirmed = withVote(confirmed, slug, mine);
      set({ unverified: false });
      if (!isLatest()) return;
      showVote(slug, mine);
      changePayload(({ heroes }) => ({ heroes: heroes.map((old) => (old.slug === slug ? hero : old)) }));
    } catch (error) {
      const isUnverified = isRefusedUnverified(error);
      if (isUnverified) set({ unverified: true });
      if (!isLatest()) return;
      showVote(slug, ownValue(confirmed, slug) ?? null);
      if (!isUnverified) set({ voteError: "Couldn't save your vote. Try again." });
    }
  }

  return {
    payload: null,
    loading: false,
    error: null,
    voteError: null,
    unverified: false,
    load: async (force = false) => {
      if (force || !get().payload) await loadTiers();
    },
    vote: (slug, tier) => changeVote(slug, tier, jsonRequest<TierVoteRequest>('PUT', { tier })),
    clear: (slug) => changeVote(slug, null, { method: 'DELETE' }),
  };
});

function withVote(votes: Votes, slug: string, tier: HeroTier | null): Votes {
  const { [slug]: _, ...others } = votes;
  return tier ? { ...others, [slug]: tier } : others;
}

function isRefusedUnverified(error: unknown): boolean {
  return error instanceof FailedCall && error.status === 403 && error.body.code === 'EMAIL_UNVERIFIED';
}

useAuthStore.subscribe((now, before) => {
  if (now.emailVerified && !before.emailVerified) useHeroTierStore.setState({ unverified: false });
});
