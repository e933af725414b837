/*
 * Invents finished one-against-one matches for the sample players. `samplePlay` prepares the
 * formats, picks and decks of a game once and returns a function that plays out one duel at a
 * time: it seats both players, draws a result from their strengths and adds combat figures where
 * they apply. Those duels share one source of chance and the favourites found so far, so an added
 * or moved draw changes what later draws get. Ratings are only read here, never changed.
 */
import type { PlayerRecord } from '#shared/api/players';
import { isDeckGame } from '#shared/cards/deck-rules';
import { HERO_TIERS, type HeroTier } from '#shared/codex/hero-tiers';
import { HERO_ROSTER } from '#shared/codex/roster';
import { factionsFor } from '#shared/factions/factions';
import { formatsFor } from '#shared/formats/formats';
import type { PlayableGameType } from '#shared/games/game-types';
import { hasHeroes } from '#shared/games/has-heroes';
import { MINUTE_MS } from '#shared/lib/dates';
import { hasOwnKey } from '#shared/lib/records';
import { TeamMode } from '#shared/lobby/team-modes';
import { chanceOf } from '../../core/chance';
import type { MatchResult, PlayedMatch, PlayedSeat } from '../played-match';
import { chanceToWin, ratingIn } from '../ratings';
import { sampleDuel } from './sample-combat';
import { SAMPLE_DECKS } from './sample-decks';

/** How many rating points a hero's tier adds to the player's strength. */
const TIER_EDGE: Readonly<Record<HeroTier, number>> = { S: 70, A: 35, B: 0, C: -35, D: -70 };
/**
 * Null and picks without a tier give no edge.
 */
const edgeOf = (pick: string | null) => (hasOwnKey(HERO_TIERS, pick) ? TIER_EDGE[HERO_TIERS[pick]] : 0);

/**
 * Gives the second seat its result from the first, so that the two can't contradict each other.
 */
const OPPOSITE = { WIN: 'LOSS', LOSS: 'WIN', DRAW: 'DRAW' } as const;

/**
 * What the caller decides about a match; the rest is drawn by chance. Without `isConfirmed` the
 * match counts as confirmed.
 */
export type Duel = Pick<PlayedMatch, 'id' | 'surface'> & {
  players: readonly [PlayerRecord, PlayerRecord];
  endedAt: number;
  tournament?: PlayedMatch['tournament'];
  isConfirmed?: boolean;
};

export type PlayOut = (duel: Duel) => PlayedMatch;

/** Generates matches in which the stronger player wins more often. */
export function samplePlay(gameType: PlayableGameType): PlayOut {
  const chance = chanceOf(`matches of ${gameType}`);
  // Both seats play alone, so formats without a 1v1 mode are left out.
  const formats = formatsFor(gameType).filter(({ modes }) => modes.includes('1v1'));
  const picks = hasHeroes(gameType) ? HERO_ROSTER : factionsFor(gameType);
  const decks = isDeckGame(gameType) ? SAMPLE_DECKS[gameType] : [];

  /** Each player has up to three favourites, and sometimes plays something else. */
  const favourites = new Map<PlayerRecord, typeof picks>();
  function pickOf(player: PlayerRecord): string | null {
    if (picks.length === 0) return null;
    // A separate source for the player and game, so that finding favourites takes no draws from
    // the shared one.
    const taste = chanceOf(`${player.displayName} in ${gameType}`);
    // The three draws can hit the same pick twice, which leaves fewer favourites and makes that
    // one more frequent.
    const own =
      favourites.get(player) ??
      [taste.one(picks), taste.one(picks), taste.one(picks)].flatMap((one) => one ?? []);
    favourites.set(player, own);
    return chance.one(chance.onceIn(3) ? picks : own)?.slug ?? null;
  }

  // The result stays null until both players sit, because it depends on both picks.
  const sitDown = (player: PlayerRecord): PlayedSeat => ({
    player,
    pick: pickOf(player),
    deck: chance.one(decks) ?? null,
    result: null,
    finalHealth: null,
    combat: null,
  });
  /** In a draft each player brings three heroes: one is played, one banned, and this one is left over. */
  const spares = () => chance.two(HERO_ROSTER).map(({ slug }) => slug);
  const strengthOf = ({ player, pick }: PlayedSeat) => ratingIn(player, gameType) + edgeOf(pick);

  // Returns the result from the view of `one`.
  function resultFor(one: PlayedSeat, other: PlayedSeat): MatchResult {
    if (chance.onceIn(60)) return 'DRAW';
    const odds = chanceToWin(strengthOf(one), strengthOf(other));
    // With equal ratings, tier S against tier D is 140 points ahead, which gives odds of about
    // 0.691: numbers up to 691 win, the rest lose.
    return chance.number(1, 1000) <= 1000 * odds ? 'WIN' : 'LOSS';
  }

  return ({ id, players, surface, endedAt, tournament = null, isConfirmed = true }) => {
    const [one, other] = [sitDown(players[0]), sitDown(players[1])];
    const result = resultFor(one, other);
    // Null for matches in person and card games. Spreading it into the seats below then adds
    // nothing, and their health and combat stay null.
    const duel = hasHeroes(gameType) && surface === 'online' ? sampleDuel(chance, result) : null;
    const isDrafted = hasHeroes(gameType) && isConfirmed && !chance.onceIn(3);
    const bans = isDrafted ? chance.two(HERO_ROSTER).map(({ slug }) => slug) : null;
    // A draft brings six heroes in total: two banned, two spare and the two played. The start is
    // counted back from the given end, 14 to 55 minutes earlier.
    return {
      id,
      gameType,
      surface,
      isRanked: isConfirmed && !tournament?.isUnrated,
      mode: TeamMode.DUEL,
      formatId: chance.one(formats)?.id ?? null,
      bans,
      brought: bans ? [...bans, ...spares(), ...[one, other].flatMap(({ pick }) => pick ?? [])] : [],
      tournament,
      startedAt: endedAt - chance.number(14, 55) * MINUTE_MS,
      endedAt,
      seats: [
        { ...one, result, ...duel?.[0] },
        { ...other, result: OPPOSITE[result], ...duel?.[1] },
      ],
    };
  };
}
