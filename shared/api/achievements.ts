import { date, flag, id, number, optional, orNull, type Read, record, text } from '#shared/lib/reading';

/** `/api/achievements/…` */

/** GET `/api/achievements/definitions` */
export const AchievementDefinition = record({
  key: id,
  name: text,
  description: text,
  /** The progress at which the achievement is complete. */
  requirement: number,
  icon: text,
  featured: flag,
  /** Awarded by staff instead of being counted. */
  manual: optional(flag),
});
export type AchievementDefinition = Read<typeof AchievementDefinition>;

/** GET `/api/achievements/<player id>` */
export const AchievementProgress = record({
  achievementKey: id,
  progress: number,
  completed: flag,
  /** ISO time. */
  completedAt: orNull(date),
});
export type AchievementProgress = Read<typeof AchievementProgress>;
