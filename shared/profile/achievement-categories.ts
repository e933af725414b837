/**
 * Sorts achievements into display categories by their key. The lists per category are turned
 * around once, when the module loads, into a map from key to category, and lookups read that map.
 * The category list drives both the type and the map, so a new category must also get a label and
 * a key list before the code compiles.
 */
export const ACHIEVEMENT_CATEGORIES = [
  'general',
  'gameplay',
  'competitive',
  'collection',
  'community',
  'events',
  'special',
] as const;

export type AchievementCategory = (typeof ACHIEVEMENT_CATEGORIES)[number];

export const ACHIEVEMENT_CATEGORY_LABELS: Readonly<Record<AchievementCategory, string>> = {
  general: 'General',
  gameplay: 'Gameplay',
  competitive: 'Competitive',
  collection: 'Collection',
  community: 'Community',
  events: 'Events',
  special: 'Special',
};

/**
 * The prefix of a key doesn't decide its category: "dt_first_win" is competitive and "dt_own_all"
 * belongs to the collection, while "dt_first_game" is gameplay. A new key therefore has to be
 * listed here, or it counts as general.
 */
const KEYS: Readonly<Record<AchievementCategory, readonly string[]>> = {
  general: ['gen_profile_complete', 'gen_verified', 'gen_first_game', 'gen_three_games'],
  gameplay: [
    'dt_first_game',
    'dt_10_games',
    'dt_50_games',
    'dt_100_games',
    'dt_500_games',
    'dt_100_damage',
    'dt_1000_damage',
    'dt_5000_damage',
    'dt_10000_damage',
    'dt_25000_damage',
    'dt_100_collateral',
    'dt_500_collateral',
    'dt_1000_collateral',
    'dt_100_undefendable',
    'dt_500_undefendable',
    'dt_1000_undefendable',
    'dt_1_ultimate',
    'dt_10_ultimates',
    'dt_50_ultimates',
    'dt_100_ultimates',
    'dt_10_ult_one_hero',
    'dt_25_ult_one_hero',
    'dt_50_abilities',
    'dt_200_abilities',
    'dt_500_abilities',
    'dt_50_cards',
    'dt_200_cards',
    'dt_100_healed',
    'dt_500_healed',
    'dt_1000_healed',
    'dt_5_heroes',
    'dt_10_heroes',
    'dt_20_heroes',
    'dt_30_heroes',
    'dt_40_heroes',
    'dt_played_10_chars',
    'dt_played_20_chars',
    'dt_played_40_chars',
    'dt_50_status',
    'dt_200_status',
  ],
  competitive: [
    'dt_first_win',
    'dt_10_wins',
    'dt_50_wins',
    'dt_100_wins',
    'dt_elo_1300',
    'dt_elo_1500',
    'dt_elo_1800',
    'comp_tournament_first',
    'comp_top8',
    'comp_tournament_win',
  ],
  collection: [
    'dt_own_season1',
    'dt_own_season2',
    'dt_own_marvel',
    'dt_own_xmen',
    'dt_own_outcasts',
    'dt_own_vanguard',
    'dt_own_all',
  ],
  community: ['com_first_friend', 'com_10_friends', 'com_join_house', 'com_first_review'],
  events: ['evt_first_event', 'evt_3_events', 'evt_10_events'],
  special: ['spc_founder'],
};

/**
 * A key should be in one list only. If it were in two, the later category in
 * `ACHIEVEMENT_CATEGORIES` would win and the map would have one entry fewer than the lists.
 */
export const ACHIEVEMENT_KEY_CATEGORIES: ReadonlyMap<string, AchievementCategory> = new Map(
  ACHIEVEMENT_CATEGORIES.flatMap((category) => KEYS[category].map((key) => [key, category] as const)),
);

/** Achievements that the service has added later are "general". */
export function achievementCategory(key: string): AchievementCategory {
  // For example, "dt_elo_1300" gives "competitive", and a key that is in no list, such as
  // "brand_new", gives "general".
  return ACHIEVEMENT_KEY_CATEGORIES.get(key) ?? 'general';
}
