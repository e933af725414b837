/*
 * Makes one sample player for each name in a fixed list, with ratings and a region drawn by
 * chance. The name is part of the text handed to `chanceOf`, so the draws don't depend on a
 * player's place in the list.
 */
import type { PlayerRecord } from '#shared/api/players';
import { PLAYABLE_GAME_TYPES, type PlayableGameType } from '#shared/games/game-types';
import { chanceOf } from '../core/chance';

/** Sample players that fill the leaderboards. */
const NAMES = [
  'AcornAdmiral',
  'AshAndAnchor',
  'BadgerOnTheRiver',
  'BriarLatch',
  'CandleSnuffer',
  'CinderMoth',
  'ClatterJack',
  'CobbleHarrow',
  'DandelionDuke',
  'DoubleSixDora',
  'EmberQuill',
  'FiddleheadFinn',
  'FlintAndFeather',
  'FoxgloveFreya',
  'GingerSnapGus',
  'GristmillGreta',
  'HazelHopscotch',
  'HeronStep',
  'InkwellIda',
  'IronKettle',
  'JackdawJoss',
  'KestrelKit',
  'LanternMoss',
  'LarkspurLeif',
  'MagpieMabel',
  'MarrowAndMint',
  'MuddyBootsMoe',
  'NettleNan',
  'NimbleNoor',
  'OakumOllie',
  'OwlishOona',
  'ParsnipPike',
  'PebblePilgrim',
  'QuarryQuinn',
  'QuietTuesday',
  'RattleboneRue',
  'RookeryRaj',
  'RustyHinge',
  'SableSixpence',
  'SnowdropSven',
  'TallowTess',
  'ThimbleTheo',
  'TumbledownTam',
  'UmberUrsa',
  'VelvetBadger',
  'WaxSealWinnie',
  'WillowWick',
  'YarrowYates',
] as const;

/**
 * Null is one of the choices, so a sample player can be without a region.
 */
const REGIONS = ['Lanternford', 'Copperhollow', 'Eastmere', null] as const;

/** Ratings in Dice Throne and in some of the other games. */
function ratingsOf(name: string): Partial<Record<PlayableGameType, number>> {
  // This text differs from the one used for the region, which keeps the two draws apart.
  const chance = chanceOf(`ratings of ${name}`);
  // One base skill is shared by the player's games, so their ratings lie close together. A skill
  // of 1500 with draws of -40 and 75 gives 1460 and 1575.
  const skill = chance.number(1020, 1640);
  // One in one keeps Dice Throne for everybody, while the other games have a chance of one in
  // three.
  const games = PLAYABLE_GAME_TYPES.filter((gameType) => chance.onceIn(gameType === 'DICE_THRONE' ? 1 : 3));
  return Object.fromEntries(games.map((gameType) => [gameType, skill + chance.number(-90, 90)]));
}

export function regulars(): (Partial<PlayerRecord> & Pick<PlayerRecord, 'displayName'>)[] {
  return NAMES.map((displayName) => {
    // Kept in a variable because the Dice Throne rating is used twice: `eloRating` must agree with
    // it, and falls back to 1200 if there is none.
    const skillRatings = ratingsOf(displayName);
    return {
      displayName,
      skillRatings,
      eloRating: skillRatings.DICE_THRONE ?? 1200,
      location: chanceOf(displayName).one(REGIONS),
      isSample: true,
    };
  });
}
