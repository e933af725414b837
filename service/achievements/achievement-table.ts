/*
 * Defines the achievements as ladders: one figure, such as wins or friends, with rising
 * requirements. `climb` flattens the ladders into single achievements, each pairing its definition
 * with the function that reads the player's figure. Two tables result because the figures come
 * from two sources, `Career` for matches and `Standing` for the rest. The type parameter keeps a
 * ladder from reading the wrong source. Nothing is awarded here; whoever uses the tables compares
 * the figure with the requirement.
 */
import type { AchievementDefinition } from '#shared/api/achievements';
import type { HeroSet } from '#shared/codex/hero-traits';
import { HERO_ROSTER } from '#shared/codex/roster';
import { groupDigits } from '#shared/lib/numbers';
import type { Combat } from '../matches/played-match';
import { type Career, mostWithOneHero } from './career';
import type { Standing } from './standing';

/**
 * Labelled because key and name are both strings and easily swapped.
 */
type Step = readonly [key: string, requirement: number, name: string];

/** Achievements that need more and more of the same figure, which `reached` returns. */
interface Ladder<Source> {
  icon: string;
  /**
   * Gets the requirement of the step, so one function words the whole ladder.
   */
  describe(requirement: number): string;
  /**
   * Returns the player's total figure, not the progress since the last step.
   */
  reached(source: Source): number;
  steps: readonly Step[];
}

/**
 * One step of a ladder. Steps of the same ladder share the same `reached`, and only the
 * requirement in the definition tells them apart.
 */
interface Achievement<Source> {
  definition: AchievementDefinition;
  reached(source: Source): number;
}

/**
 * Keys from both tables. They are matched by text, so a key renamed in a table must be renamed
 * here too, or it silently stops being featured.
 */
const FEATURED = ['dt_first_win', 'dt_100_games', 'dt_10_heroes', 'dt_own_season1', 'comp_tournament_win'];

/**
 * Keeps the order of the ladders and of their steps. The first ladder below, for example, becomes
 * two achievements with the requirements 1 and 3, and both read `games.size`.
 */
const climb = <Source>(ladders: readonly Ladder<Source>[]): Achievement<Source>[] =>
  ladders.flatMap(({ icon, describe, reached, steps }) =>
    steps.map(([key, requirement, name]) => ({
      definition: {
        key,
        name,
        description: describe(requirement),
        requirement,
        icon,
        featured: FEATURED.includes(key),
      },
      reached,
    })),
  );

/**
 * Picks the singular for exactly 1 and otherwise puts the number in place of the first '#'. For
 * the ladder of games, 1 gives 'Play your first match' and 3 gives 'Play 3 different games'.
 */
const times = (n: number, one: string, many: string) => (n === 1 ? one : many.replace('#', groupDigits(n)));

/**
 * Takes the name of a combat figure and returns the function that reads it from a career. As
 * `figure` must be a key of `Combat`, a misspelt one doesn't compile.
 */
const inDuels =
  (figure: keyof Combat) =>
  ({ duels }: Career) =>
    duels.combat[figure];

/** Achievements that depend only on the player's matches. */
export const CAREER_ACHIEVEMENTS = climb<Career>([
  {
    icon: 'dice',
    describe: (n) => times(n, 'Play your first match', 'Play # different games'),
    // Counts different games, so playing one game again and again doesn't climb this ladder; the
    // next one counts matches.
    reached: ({ games }) => games.size,
    steps: [
      ['gen_first_game', 1, 'Pull Up a Chair'],
      ['gen_three_games', 3, 'Full Shelf'],
    ],
  },
  {
    icon: 'sword',
    describe: (n) => times(n, 'Play a match of Dice Throne', 'Play # matches of Dice Throne'),
    reached: ({ duels }) => duels.gamesPlayed,
    steps: [
      ['dt_first_game', 1, 'First Roll'],
      ['dt_10_games', 10, 'Warmed Up'],
      ['dt_50_games', 50, 'Regular'],
      ['dt_100_games', 100, 'Centurion'],
      ['dt_500_games', 500, 'Part of the Table'],
    ],
  },
  {
    icon: 'trophy',
    describe: (n) => times(n, 'Win a match of Dice Throne', 'Win # matches of Dice Throne'),
    reached: ({ duels }) => duels.wins,
    steps: [
      ['dt_first_win', 1, 'First Blood'],
      ['dt_10_wins', 10, 'Getting Good'],
      ['dt_50_wins', 50, 'Hard to Beat'],
      ['dt_100_wins', 100, 'Household Name'],
    ],
  },
  {
    icon: 'flame',
    // The singular is empty because no step of this ladder requires 1. The same holds for the
    // other ladders with an empty text; adding a step of 1 to one of them needs a wording first.
    describe: (n) => times(n, '', 'Deal # damage'),
    reached: inDuels('damageDealt'),
    steps: [
      ['dt_100_damage', 100, 'Scratch'],
      ['dt_1000_damage', 1000, 'Bruiser'],
      ['dt_5000_damage', 5000, 'Wrecking Crew'],
      ['dt_10000_damage', 10_000, 'Landslide'],
      ['dt_25000_damage', 25_000, 'Act of Nature'],
    ],
  },
  {
    icon: 'bolt',
    describe: (n) => times(n, '', 'Deal # collateral damage'),
    reached: inDuels('collateralDamage'),
    steps: [
      ['dt_100_collateral', 100, 'Sorry About That'],
      ['dt_500_collateral', 500, 'Bystanders Beware'],
      ['dt_1000_collateral', 1000, 'Nobody Is Safe'],
    ],
  },
  {
    icon: 'bolt',
    describe: (n) => times(n, '', 'Deal # undefendable damage'),
    reached: inDuels('undefendableDamage'),
    steps: [
      ['dt_100_undefendable', 100, 'No Excuses'],
      ['dt_500_undefendable', 500, 'Shields Down'],
      ['dt_1000_undefendable', 1000, 'Inevitable'],
    ],
  },
  {
    icon: 'star',
    describe: (n) => times(n, 'Land an ultimate', 'Land # ultimates'),
    reached: inDuels('ultimates'),
    steps: [
      ['dt_1_ultimate', 1, 'Five of a Kind'],
      ['dt_10_ultimates', 10, 'Showstopper'],
      ['dt_50_ultimates', 50, 'Encore'],
      ['dt_100_ultimates', 100, 'Grand Finale'],
    ],
  },
  {
    icon: 'star',
    describe: (n) => times(n, '', 'Land # ultimates with one hero'),
    // Needs the figure by hero, which the totals behind `inDuels` don't give. Ten ultimates spread
    // over two heroes are enough for 'Showstopper' above, but not for the first step here.
    reached: (career) => mostWithOneHero(career, 'ultimates'),
    steps: [
      ['dt_10_ult_one_hero', 10, 'Signature Move'],
      ['dt_25_ult_one_hero', 25, 'One True Hero'],
    ],
  },
  {
    icon: 'sword',
    describe: (n) => times(n, '', 'Activate # abilities'),
    reached: inDuels('abilities'),
    steps: [
      ['dt_50_abilities', 50, 'Able'],
      ['dt_200_abilities', 200, 'Practised'],
      ['dt_500_abilities', 500, 'Second Nature'],
    ],
  },
  {
    icon: 'cards',
    describe: (n) => times(n, '', 'Play # cards'),
    reached: inDuels('cardsPlayed'),
    steps: [
      ['dt_50_cards', 50, 'Up the Sleeve'],
      ['dt_200_cards', 200, 'Card Sharp'],
    ],
  },
  {
    icon: 'heart',
    describe: (n) => times(n, '', 'Heal # health'),
    reached: inDuels('healed'),
    steps: [
      ['dt_100_healed', 100, 'Patched Up'],
      ['dt_500_healed', 500, 'Field Medic'],
      ['dt_1000_healed', 1000, 'Nine Lives'],
    ],
  },
  {
    icon: 'crown',
    describe: (n) => times(n, '', 'Win with # different heroes'),
    // Counts heroes and not wins: winning again with the same hero adds nothing.
    reached: ({ winners }) => winners.size,
    steps: [
      ['dt_5_heroes', 5, 'Flexible'],
      ['dt_10_heroes', 10, 'Versatile'],
      ['dt_20_heroes', 20, 'Shapeshifter'],
      ['dt_30_heroes', 30, 'Whole Company'],
      ['dt_40_heroes', 40, 'Everybody Wins'],
    ],
  },
  {
    icon: 'users',
    describe: (n) => times(n, '', 'Play # different heroes'),
    // Counts heroes whether or not they won, unlike the ladder above.
    reached: ({ heroes }) => heroes.size,
    steps: [
      ['dt_played_10_chars', 10, 'Curious'],
      ['dt_played_20_chars', 20, 'Well Travelled'],
      ['dt_played_40_chars', 40, 'Met Them All'],
    ],
  },
  {
    icon: 'shield',
    describe: (n) => times(n, '', 'Apply # status effects'),
    reached: inDuels('statusEffects'),
    steps: [
      ['dt_50_status', 50, 'Under the Skin'],
      ['dt_200_status', 200, 'Death by Tokens'],
    ],
  },
]);

/**
 * Builds a ladder with a single step that requires as many heroes as the roster lists for the set.
 * The requirement thus follows the roster when heroes are added.
 */
const ownsSet = (key: string, set: HeroSet, name: string): Ladder<Standing> => {
  // Worked out once when the ladder is built, not for each player.
  const slugs: readonly string[] = HERO_ROSTER.filter((hero) => hero.set === set).map(({ slug }) => slug);
  return {
    icon: 'collection',
    describe: () => `Own every hero of ${set}`,
    // Counts the set's heroes that the player owns, so heroes of other sets don't help. With a set
    // of eight, owning five of them and four others reaches 5.
    reached: ({ owned }) => slugs.filter((slug) => owned.includes(slug)).length,
    steps: [[key, slugs.length, name]],
  };
};

/** Achievements that depend on anything else, such as friends or the profile. */
export const OTHER_ACHIEVEMENTS = climb<Standing>([
  {
    icon: 'user-plus',
    describe: () => 'Fill in your bio, location and tagline',
    // The requirement of 3 stands for the three texts in the description, so the two must change
    // together.
    reached: ({ profileTexts }) => profileTexts,
    steps: [['gen_profile_complete', 3, 'Nice to Meet You']],
  },
  {
    icon: 'check',
    describe: () => 'Verify your e-mail address',
    // Turns the flag into 0 or 1, so that it fits the requirement of 1 like any other figure.
    reached: ({ isVerified }) => Number(isVerified),
    steps: [['gen_verified', 1, 'It Is You']],
  },
  {
    icon: 'chart',
    // Written without `times`, so the digits of a rating aren't grouped.
    describe: (n) => `Reach a rating of ${n} in Dice Throne`,
    // The rating is compared as it stands, so the steps are thresholds on the rating itself and
    // not points gained.
    reached: ({ rating }) => rating,
    steps: [
      ['dt_elo_1300', 1300, 'On the Way Up'],
      ['dt_elo_1500', 1500, 'Contender'],
      ['dt_elo_1800', 1800, 'Thin Air'],
    ],
  },
  {
    icon: 'trophy',
    describe: () => 'Play in a tournament',
    reached: ({ placements }) => placements.length,
    steps: [['comp_tournament_first', 1, 'Signed Up']],
  },
  {
    icon: 'trophy',
    describe: () => 'Finish a tournament among the first eight',
    // Eighth place still counts: the places 3, 8 and 12 reach 2.
    reached: ({ placements }) => placements.filter((place) => place <= 8).length,
    steps: [['comp_top8', 1, 'Top Table']],
  },
  {
    icon: 'crown',
    describe: () => 'Win a tournament',
    // Counts first places only, so the places 1, 4 and 1 reach 2, and a single one is enough.
    reached: ({ placements }) => placements.filter((place) => place === 1).length,
    steps: [['comp_tournament_win', 1, 'Champion']],
  },
  ownsSet('dt_own_season1', 'Season 1', 'Where It Began'),
  ownsSet('dt_own_season2', 'Season 2', 'Back for More'),
  ownsSet('dt_own_marvel', 'Marvel', 'Assembled'),
  ownsSet('dt_own_xmen', 'X-Men', 'Class Is In'),
  ownsSet('dt_own_outcasts', 'Outcasts', 'Odd Ones Out'),
  ownsSet('dt_own_vanguard', 'Vanguard', 'Front Line'),
  {
    icon: 'collection',
    describe: () => 'Own every hero',
    // Compares plain lengths, so it relies on `owned` listing each hero of the roster at most
    // once.
    reached: ({ owned }) => owned.length,
    steps: [['dt_own_all', HERO_ROSTER.length, 'No More Room']],
  },
  {
    icon: 'users',
    describe: (n) => times(n, 'Make a friend', 'Make # friends'),
    // Already a number in `Standing`, unlike the tournament figures above, which are counted from
    // a list.
    reached: ({ friends }) => friends,
    steps: [
      ['com_first_friend', 1, 'Plus One'],
      ['com_10_friends', 10, 'Full House'],
    ],
  },
  {
    icon: 'house',
    describe: () => 'Join a House',
    reached: ({ houses }) => houses,
    steps: [['com_join_house', 1, 'Under One Roof']],
  },
  {
    icon: 'chat',
    describe: () => 'Be reviewed by an opponent',
    reached: ({ reviews }) => reviews,
    steps: [['com_first_review', 1, 'Good Company']],
  },
  {
    icon: 'calendar',
    describe: (n) => times(n, 'Sign up for an event', 'Sign up for # events'),
    // The steps share this total, so a player with four events has passed the first two and is at
    // 4 of 10 for the last.
    reached: ({ events }) => events,
    steps: [
      ['evt_first_event', 1, 'Out and About'],
      ['evt_3_events', 3, 'Familiar Face'],
      ['evt_10_events', 10, 'Furniture'],
    ],
  },
]);

/** Awarded by hand; no player has it yet. */
export const FOUNDER: AchievementDefinition = {
  key: 'spc_founder',
  name: 'Founder',
  description: 'Were here when it began',
  requirement: 1,
  icon: 'badge',
  featured: false,
  manual: true,
};
