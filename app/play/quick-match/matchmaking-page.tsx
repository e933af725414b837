/*
 * Puts a heading above the quick match widget and, for a player with a profile, shows the rating
 * as a badge beside it.
 */
import { RATING_LABEL } from '#shared/games/rating';
import { SectionHeading } from '../../core/kit/layout/section-heading';
import { useProfileStore } from '../../core/profile/profile-store';
import { QuickMatchWidget } from './quick-match-widget';
import { useSkillRating } from './skill-rating';

export function MatchmakingPage() {
  const rating = useSkillRating();
  // Only the presence of a profile matters here, so the selector reduces it to a boolean; without
  // one, no badge is shown.
  const hasProfile = useProfileStore(({ profile }) => profile !== null);
  return (
    <div className="qlmr-page" data-pillar="arena">
      <SectionHeading
        eyebrow="THE ARENA"
        subtitle="Pick a game. Get matched. Start playing."
        actions={
          hasProfile && (
            <span className="qlmr-badge qlmr-badge--gold">
              {RATING_LABEL} {rating}
            </span>
          )
        }
      >
        Quick Match
      </SectionHeading>
      <QuickMatchWidget />
    </div>
  );
}
