/*
 * Lets members vote a hero into a tier and shows the result next to the tier that the win rate
 * suggests. Votes live in memory, in one map for each player, and are added to generated sample
 * votes whenever an entry is built. PUT and DELETE share `vote`, which changes the player's map
 * first and then answers with the recounted entry.
 */
import type { Context } from 'hono';
import type { HeroTierEntry, HeroTiersPayload, TierVoteAnswer } from '#shared/api/hero-tiers';
import type { PlayerRecord } from '#shared/api/players';
import { emptyTierCounts, HERO_TIERS, type HeroTier, TIER_LETTERS } from '#shared/codex/hero-tiers';
import type { HeroSlug } from '#shared/codex/roster';
import { isOneOf } from '#shared/lib/records';
import { sumOf } from '#shared/stats/measures';
import type { Account } from '../accounts/account';
import { sessions } from '../accounts/sessions';
import { chanceOf } from '../core/chance';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { bodyFields } from '../core/request-body';
import { type HeroResult, heroResults } from '../leaderboards/hero-results';
import { players } from '../players/players';

/**
 * With fewer games an entry has no tier by win rate. Clients get the number too.
 */
const MIN_GAMES = 30;

type Distribution = HeroTierEntry['community']['distribution'];

/** Players vote on how strong each hero is. */
export function heroTiers({ http, use }: Ground) {
  const { cast } = use(players);
  const { member } = use(sessions);
  const resultsOfHeroes = use(heroResults);

  // Keyed by the player object itself, so a lookup needs the same object and not a copy.
  const votes = new Map<PlayerRecord, Map<string, HeroTier>>([
    [
      cast.juniper,
      new Map<string, HeroTier>([
        ['shadow-thief', 'S'],
        ['pyromancer', 'A'],
        ['monk', 'B'],
        ['treant', 'C'],
      ]),
    ],
  ]);
  // The empty map for a newcomer isn't stored yet; `vote` does that with the first vote.
  const votesOf = (player: PlayerRecord) => votes.get(player) ?? new Map<string, HeroTier>();

  function entryOf({ slug, games, winRate }: HeroResult): HeroTierEntry {
    const distribution = votesOfStrangers(slug);
    for (const tiers of votes.values()) {
      const tier = tiers.get(slug);
      // Adds to the counts in place. They have to be new for each call, or votes would pile up
      // with every request.
      if (tier) distribution[tier] += 1;
    }
    return {
      slug,
      community: {
        tier: usualTier(distribution) ?? HERO_TIERS[slug],
        votes: sumOf(Object.values(distribution)),
        distribution,
      },
      winRate: games < MIN_GAMES ? null : { tier: tierOfWinRate(winRate), rate: winRate, games },
      games,
    };
  }

  function vote(c: Context<{ Variables: { account: Account } }>, tier: HeroTier | null): Response {
    const { player, emailVerified } = c.var.account;
    // The hero is checked before the e-mail address, so an unknown hero is a 404 for unverified
    // players too.
    const hero = resultsOfHeroes().heroes.find(({ slug }) => slug === c.req.param('slug'));
    if (!hero) throw new Refusal(404, 'There is no such hero.');
    if (!emailVerified) throw new Refusal(403, 'Verify your email to vote.', 'EMAIL_UNVERIFIED');
    const own = votesOf(player);
    // `set` returns the map, so this records the vote and stores a newcomer's map in one go.
    // Voting again replaces the earlier tier.
    if (tier) votes.set(player, own.set(hero.slug, tier));
    else own.delete(hero.slug);
    return c.json<TierVoteAnswer>({ hero: entryOf(hero), mine: tier });
  }

  http.get('/api/hero-tiers', member, (c) =>
    c.json<HeroTiersPayload>({
      heroes: resultsOfHeroes().heroes.map(entryOf),
      mine: Object.fromEntries(votesOf(c.var.account.player)),
      minGames: MIN_GAMES,
    }),
  );

  http.put('/api/hero-tiers/:slug', member, async (c) => {
    const { tier } = await bodyFields(c);
    if (!isOneOf(TIER_LETTERS, tier)) throw new Refusal(400, 'There is no such tier.');
    return vote(c, tier);
  });

  http.delete('/api/hero-tiers/:slug', member, (c) => vote(c, null));
}

/** Sample votes: most players agree with the hero's initial tier, and a few heroes have no votes at all. */
function votesOfStrangers(slug: HeroSlug): Distribution {
  // Seeded with the slug, so a hero's sample votes stay the same from one request to the next.
  const chance = chanceOf(`votes for ${slug}`);
  const start = TIER_LETTERS.indexOf(HERO_TIERS[slug]);
  const most = chance.onceIn(10) ? 0 : chance.number(1, 90);
  const counts = emptyTierCounts();
  for (const [index, tier] of TIER_LETTERS.entries()) {
    // The count shrinks with the distance from the initial tier: with 90 votes at most and a
    // divisor of 3, it is 90, then 30, then 10. The divisor is drawn anew for each letter, so the
    // two sides differ.
    counts[tier] = Math.floor(most / chance.number(2, 4) ** Math.abs(index - start));
  }
  return counts;
}

/** The median vote, or null when there are none. */
function usualTier(distribution: Distribution): HeroTier | null {
  const votes = TIER_LETTERS.flatMap((tier) => Array<HeroTier>(distribution[tier]).fill(tier));
  // Of four votes this takes the second, as floor(3 / 2) = 1. Without votes the index is -1, which
  // finds nothing.
  return votes[Math.floor((votes.length - 1) / 2)] ?? null;
}

/**
 * The rate is a percentage, and each limit belongs to the higher tier: 52 is an A, 51.9 a B.
 */
function tierOfWinRate(rate: number): HeroTier {
  if (rate >= 55) return 'S';
  if (rate >= 52) return 'A';
  if (rate >= 48) return 'B';
  return rate >= 45 ? 'C' : 'D';
}
