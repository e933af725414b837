import { useHeroTierStore } from '../heroes/hero-tier-store';
import './vote-notice.css';

/** Says why the player can't vote, or that saving their last vote failed. */
export function VoteNotice({ canVote }: { canVote: boolean }) {
  const voteError = useHeroTierStore((store) => store.voteError);
  if (!canVote) return <p className="qlmr-vote-notice">Verify your email to vote</p>;
  return (
    voteError && (
      <p className="qlmr-vote-notice qlmr-vote-notice--error" role="alert">
        {voteError}
      </p>
    )
  );
}
