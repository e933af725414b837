import { ratingOf } from '#shared/stats/skill-rating';
import { useProfileStore } from '../../core/profile/profile-store';

const FIRST_RATING = 1200;

/** How well the player plays. */
export function useSkillRating(): number {
  return useProfileStore(({ profile }) => (profile ? ratingOf(profile) : FIRST_RATING));
}
