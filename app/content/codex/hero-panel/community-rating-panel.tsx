/*
 * Shows three panels about one hero: the community's tier, the player's own vote and the online
 * win rate. All of them are fed from the payload of the shared tier store, which the component
 * asks to load when it mounts. Until a payload exists, a single panel with the pending notice
 * stands in for the three.
 */
import { useEffect } from 'react';
import type { HeroTierEntry } from '#shared/api/hero-tiers';
import { emptyTierCounts } from '#shared/codex/hero-tiers';
import { groupDigits, round1 } from '#shared/lib/numbers';
import { countText } from '#shared/lib/texts';
import { Panel } from '../../../core/kit/layout/panel';
import { useHeroTierStore } from '../../heroes/hero-tier-store';
import { HeroTiersPending } from '../hero-tiers-pending';
import { TierDie } from '../tier-die';
import { CommunityVotes } from './community-votes';
import { OwnVote } from './own-vote';
import './community-rating-panel.css';

/**
 * Stands in for a hero that the payload doesn't list, so that the panels show no tier, no votes
 * and 0 games instead of failing on a missing entry.
 */
const UNRATED: Omit<HeroTierEntry, 'slug'> = {
  community: { tier: null, votes: 0, distribution: emptyTierCounts() },
  winRate: null,
  games: 0,
};

/** The tier that the community and the player give the hero, and the hero's results in matches. */
export function CommunityRatingPanel({ slug }: { slug: string }) {
  const payload = useHeroTierStore((store) => store.payload);
  // `void` drops the result of `load`, because React would take a returned value for a cleanup
  // function.
  useEffect(() => void useHeroTierStore.getState().load(), []);

  if (!payload) {
    return (
      <Panel title="Community Rating" accent="library">
        <HeroTiersPending />
      </Panel>
    );
  }
  const { community, winRate, games } = payload.heroes.find((hero) => hero.slug === slug) ?? UNRATED;
  return (
    <div className="qlmr-rating">
      <Panel title="Community Rating" accent="library">
        <CommunityVotes {...community} />
      </Panel>
      <Panel title="Your Rating" accent="library">
        <OwnVote slug={slug} votes={payload.mine} />
      </Panel>
      <Panel title="Online win rate" accent="library">
        {winRate ? (
          <p className="qlmr-rating__tier">
            <TierDie tier={winRate.tier} />
            {round1(winRate.rate).toFixed(1)}% · {countText(winRate.games, 'game')}
          </p>
        ) : (
          <p>
            Needs {groupDigits(payload.minGames)} online games — {groupDigits(games)} so far
          </p>
        )}
      </Panel>
    </div>
  );
}
