/*
 * Lets the player rate a hero with one button for each tier letter. The pressed button follows the
 * votes that come in as a prop, not a local state, so a click becomes visible when the tier store
 * delivers changed votes.
 */
import type { HeroTiersPayload } from '#shared/api/hero-tiers';
import { TIER_LETTERS } from '#shared/codex/hero-tiers';
import { ownValue } from '#shared/lib/records';
import { styleVariables } from '../../../core/kit/style-variables';
import { useHeroTierStore } from '../../heroes/hero-tier-store';
import { useCanVote } from '../can-vote';
import { TIER_TONES } from '../tier-tones';
import { VoteNotice } from '../vote-notice';
import './own-vote.css';

/** The player's vote. Clicking on the selected tier removes it. */
export function OwnVote({ slug, votes }: { slug: string; votes: HeroTiersPayload['mine'] }) {
  const canVote = useCanVote();
  const own = ownValue(votes, slug);
  // Read without subscribing, since only the actions are needed here and the votes arrive through
  // the props.
  const { vote, clear } = useHeroTierStore.getState();
  return (
    <>
      <div className="qlmr-own-vote">
        {TIER_LETTERS.map((letter) => (
          <button
            key={letter}
            type="button"
            style={styleVariables({ '--tone': TIER_TONES[letter] })}
            aria-label={`Rate ${letter}`}
            aria-pressed={letter === own}
            disabled={!canVote}
            onClick={() => void (letter === own ? clear(slug) : vote(slug, letter))}
          >
            {letter}
          </button>
        ))}
      </div>
      <VoteNotice canVote={canVote} />
    </>
  );
}
