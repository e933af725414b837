import { ratingOf } from '#shared/stats/skill-rating';
import { useProfileStore } from '../../core/profile/profile-store';

const FIRST_RATING = 1200;

/** The player's rating, or the initial one without a profile. */
export function useSkillRating(): number {
  return useProfileStore(({ profile }) => (profile ? ratingOf(profile) : FIRST_RATING));
}
