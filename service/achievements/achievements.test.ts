/*
 * Plays three matches between two signed-in players on a test service and checks progress,
 * completion dates and who may see or trigger what. The steps share one service and run in order,
 * because later expectations rest on the matches and collections stored by earlier ones.
 */
import { expect, test } from 'vitest';
import type { AchievementDefinition, AchievementProgress } from '#shared/api/achievements';
import { HERO_ROSTER } from '#shared/codex/roster';
import { ACHIEVEMENT_KEY_CATEGORIES, achievementCategory } from '#shared/profile/achievement-categories';
import { matchBook } from '../matches/match-book';
import { playedMatch } from '../matches/testing/played-matches';
import { signInAs, startTestService } from '../testing/visitors';

test("achievements carry the date of the match that completed them, and others don't see those of a hidden collection", async () => {
  const service = await startTestService();
  const newt = signInAs(service, 'NewtAtDawn');
  const juniper = signInAs(service, 'JuniperVale');
  const definitions: AchievementDefinition[] = (await newt.call('GET /api/achievements/definitions')).body;
  expect(definitions.map(({ key }) => key).sort()).toEqual([...ACHIEVEMENT_KEY_CATEGORIES.keys()].sort());

  // Months count from zero, so 5 is June. The days run from the 3rd down to the 1st, giving the
  // match book its matches latest first.
  const days = [3, 2, 1].map((day) => Date.UTC(2026, 5, day));
  const matches = days.map((startedAt, index) =>
    playedMatch(`m${index}`, [newt.player, juniper.player], { startedAt }),
  );
  service.use(matchBook).add(...matches);
  const progressOf = async ({ call }: typeof newt, { player }: typeof newt) =>
    (await call(`GET /api/achievements/${player.id}`)).body as AchievementProgress[];
  const own = await progressOf(newt, newt);
  const find = (key: string) => own.find(({ achievementKey }) => achievementKey === key);
  // The first win belongs to 1 June although that match was added last. The time is the match's
  // end, twenty minutes after its start at midnight.
  expect(find('dt_first_win')).toMatchObject({ completed: true, completedAt: '2026-06-01T00:20:00.000Z' });
  expect(find('dt_100_damage')).toMatchObject({ progress: 120, completedAt: '2026-06-03T00:20:00.000Z' });
  expect(find('dt_10_wins')).toMatchObject({ progress: 3, completed: false, completedAt: null });

  const season1 = HERO_ROSTER.filter(({ set }) => set === 'Season 1').map(({ slug }) => slug);
  const isComplete = async (characterIds: readonly string[]) => {
    await newt.call(`PUT /api/players/${newt.player.id}/collection`, { characterIds });
    const after = await progressOf(newt, newt);
    return after.find(({ achievementKey }) => achievementKey === 'dt_own_season1')?.completed;
  };
  // The incomplete set has to be tried first, since completion is never taken back once it has
  // been seen.
  expect(await isComplete(season1.slice(1))).toBe(false);
  expect(await isComplete(season1)).toBe(true);
  // Emptying the collection leaves the achievement completed, because its key has already been
  // recorded for this player.
  expect(await isComplete([])).toBe(true);

  const categoriesIn = (progress: AchievementProgress[]) =>
    new Set(progress.map(({ achievementKey }) => achievementCategory(achievementKey)));
  expect(categoriesIn(own)).toContain('collection');
  expect(categoriesIn(await progressOf(juniper, newt))).not.toContain('collection');
  expect((await juniper.call(`POST /api/achievements/${newt.player.id}/check`)).status).toBe(403);
});
