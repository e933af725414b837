/*
 * Shows the community's tier for a hero with a line about the number of votes, and below it one
 * bar for each tier letter.
 */
import type { HeroTierEntry } from '#shared/api/hero-tiers';
import { TIER_LETTERS } from '#shared/codex/hero-tiers';
import { groupDigits } from '#shared/lib/numbers';
import { countText } from '#shared/lib/texts';
import { exactPctOf } from '#shared/stats/measures';
import { styleVariables } from '../../../core/kit/style-variables';
import { TierDie } from '../tier-die';
import { TIER_TONES } from '../tier-tones';
import './community-votes.css';

/** The hero's tier by the votes of the community, and how the votes are distributed. */
export function CommunityVotes({ tier, votes, distribution }: HeroTierEntry['community']) {
  // The bars are relative to the tier with the most votes, not to the total: counts of 4 and 2
  // give widths of 100% and 50%. The 1 keeps the divisor above zero while nobody has voted.
  const most = Math.max(1, ...Object.values(distribution));
  return (
    <>
      <p className="qlmr-rating__tier">
        <TierDie tier={tier} />
        {votesText(votes, tier !== null)}
      </p>
      <ul className="qlmr-votes">
        {TIER_LETTERS.map((letter) => (
          <li key={letter} style={styleVariables({ '--tone': TIER_TONES[letter] })}>
            <b>{letter}</b>
            <span>
              <i style={{ width: `${exactPctOf(distribution[letter], most)}%` }} />
            </span>
            {groupDigits(distribution[letter])}
          </li>
        ))}
      </ul>
    </>
  );
}

function votesText(votes: number, hasTier: boolean): string {
  if (votes > 0) return `Based on ${countText(votes, 'vote')}`;
  // A hero can have a tier before anybody votes, so zero votes need two different texts.
  return hasTier ? 'Starting tier · no votes yet' : 'No votes yet';
}
