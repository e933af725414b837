import { useProfileStore } from '../../core/profile/profile-store';

const FIRST_RATING = 1200;

/** The player's highest rating in any game. */
export function useSkillRating(): number {
  return useProfileStore(({ profile }) => {
    const ratings = Object.values(profile?.skillRatings ?? {}).filter((rating) => rating != null);
    return ratings.length > 0 ? Math.max(...ratings) : (profile?.eloRating ?? FIRST_RATING);
  });
}
