/*
 * Decides whether the player may vote on hero tiers, by combining the sign-in state of the session
 * with the `unverified` mark of the hero tier store.
 */
import { useAuthStore } from '../../core/session/auth-store';
import { useHeroTierStore } from '../heroes/hero-tier-store';

interface Voter {
  isAuthenticated: boolean;
  /** Null until loaded. Voting is allowed meanwhile. */
  emailVerified: boolean | null;
}

export function canVoteHeroTiers({ isAuthenticated, emailVerified }: Voter, unverified: boolean): boolean {
  return isAuthenticated && emailVerified !== false && !unverified;
}

export function useCanVote(): boolean {
  const unverified = useHeroTierStore((store) => store.unverified);
  return useAuthStore((voter) => canVoteHeroTiers(voter, unverified));
}
