/*
 * Works out each player's achievements on request from two sources and serves them to members.
 * Those based on matches come from replaying the player's history, so their dates can be derived
 * again at any time. The others compare current figures with a requirement, and the moment they
 * were first seen complete is kept in a map shared by all calls. Both lists are joined in one
 * place, which the routes and the function offered to other families go through.
 */
import type { AchievementDefinition, AchievementProgress } from '#shared/api/achievements';
import type { PlayerRecord } from '#shared/api/players';
import { achievementCategory } from '#shared/profile/achievement-categories';
import { sessions } from '../accounts/sessions';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { matchBook } from '../matches/match-book';
import { players } from '../players/players';
import { hidesBelongings, requireOwn } from '../players/profiles';
import { CAREER_ACHIEVEMENTS, FOUNDER, OTHER_ACHIEVEMENTS } from './achievement-table';
import { goOn, newCareer } from './career';
import { standingOf } from './standing';

const DEFINITIONS: readonly AchievementDefinition[] = [
  ...[...CAREER_ACHIEVEMENTS, ...OTHER_ACHIEVEMENTS].map(({ definition }) => definition),
  FOUNDER,
];

/** Achievements are computed from the service's data whenever somebody asks. */
export function achievements({ http, use }: Ground) {
  const { now } = use(clock);
  const { existing } = use(players);
  const { playsOf, figure } = use(matchBook);
  const { member } = use(sessions);
  const standing = use(standingOf);
  /**
   * Player → achievement key → when it was first found completed, for achievements that don't depend on matches. Null
   * when it was so at the first look, since the real date isn't known.
   */
  const reachedAt = new Map<PlayerRecord, Map<string, string | null>>();

  /** Replays the player's matches from the oldest to find the one that completed each achievement. */
  const careerOf = (player: PlayerRecord) =>
    figure(`career of ${player.id}`, () => {
      const career = newCareer();
      const completedAt = new Map<string, string>();
      // Dates come out right only when play goes from oldest to newest. `toReversed` returns a new
      // array, so the list held by the match book keeps its order.
      for (const play of playsOf(player).toReversed()) {
        goOn(career, play);
        for (const { definition, reached } of CAREER_ACHIEVEMENTS) {
          // Skipping completed keys keeps the earliest date. With a requirement of 10, the match
          // that lifts the figure from 9 to 10 sets the date, and the eleventh changes nothing.
          if (completedAt.has(definition.key) || reached(career) < definition.requirement) continue;
          completedAt.set(definition.key, new Date(play.match.endedAt ?? play.match.startedAt).toISOString());
        }
      }
      return CAREER_ACHIEVEMENTS.map(({ definition: { key }, reached }) => ({
        achievementKey: key,
        progress: reached(career),
        completed: completedAt.has(key),
        completedAt: completedAt.get(key) ?? null,
      }));
    });

  function progressOf(player: PlayerRecord): AchievementProgress[] {
    const own = standing(player);
    // `known` is undefined only at the first look at this player, and that decides below between a
    // null date and the current time. It must therefore be read before the new map is stored.
    const known = reachedAt.get(player);
    const times = known ?? new Map<string, string | null>();
    reachedAt.set(player, times);
    const others = OTHER_ACHIEVEMENTS.map(({ definition: { key, requirement }, reached }) => {
      const progress = reached(own);
      if (progress >= requirement && !times.has(key)) times.set(key, known ? now().toISOString() : null);
      // A completed achievement stays so, even if a rating falls or a hero leaves the collection.
      const completed = times.has(key);
      // Progress never shows less than the requirement once completed: with a requirement of 10
      // and a figure that fell to 7, it reports 10.
      return {
        achievementKey: key,
        progress: completed ? Math.max(progress, requirement) : progress,
        completed,
        completedAt: times.get(key) ?? null,
      };
    });
    return [...careerOf(player), ...others];
  }

  http.get('/api/achievements/definitions', member, (c) => c.json<AchievementDefinition[]>([...DEFINITIONS]));

  http.get('/api/achievements/:id', member, (c) => {
    const player = existing(c.req.param('id'));
    const isHidden = hidesBelongings(player, c.var.account.player);
    return c.json<AchievementProgress[]>(
      progressOf(player).filter(
        ({ achievementKey }) => !isHidden || achievementCategory(achievementKey) !== 'collection',
      ),
    );
  });

  http.post('/api/achievements/:id/check', member, (c) => {
    const { player } = c.var.account;
    requireOwn(player, c.req.param('id'));
    // Called for its side effect: it records the time of anything newly completed, and the result
    // is dropped.
    progressOf(player);
    return c.body(null, 204);
  });

  // ISO dates in UTC sort as text in order of time. Achievements with an unknown date count as an
  // empty string and so come last.
  return {
    /** Latest first. */
    completedBy: (player: PlayerRecord) =>
      progressOf(player)
        .filter(({ completed }) => completed)
        .sort((a, b) => (b.completedAt ?? '').localeCompare(a.completedAt ?? ''))
        .map(({ achievementKey: key }) => ({
          key,
          name: DEFINITIONS.find((definition) => definition.key === key)?.name ?? key,
        })),
  };
}
