import { DT_FORMAT_BRING3BAN1, DT_FORMAT_SELECT_HERO } from '#shared/formats/format-table';
import { formatsFor } from '#shared/formats/formats';
import type { GameType } from '#shared/games/game-types';
import { hasHeroes } from '#shared/games/has-heroes';
import { isTierAllowed } from '#shared/lobby/open-lobbies';
import {
  type DtSelectionStyle,
  defaultLobbyConfig,
  isStyleAllowedForTier,
  lobbyConfigFor,
} from '#shared/lobby/quick-match';
import { type LobbyTierId, RANKED_MIN_DECKS, RANKED_MIN_HEROES } from '#shared/lobby/tiers';
import type { DtStyle } from '../roster/roster-rules';

/** Style of Dice Throne → its name in the rules of match types. */
export const DT_STYLE_TIER_STYLES: Readonly<Record<DtStyle, DtSelectionStyle>> = {
  select: 'select',
  draft: 'bring3ban1',
  random: 'random',
};

export const DT_STYLE_FORMATS: Readonly<Record<DtStyle, string>> = {
  select: DT_FORMAT_SELECT_HERO,
  draft: DT_FORMAT_BRING3BAN1,
  random: DT_FORMAT_BRING3BAN1,
};

/** The format for ranked matches: the current one if it can be ranked, otherwise the first that can. */
export function rankedFormatOf(gameType: GameType, current: string | undefined): string {
  const ids = [current, ...formatsFor(gameType).map(({ id }) => id)];
  return ids.find((id) => id !== undefined && isTierAllowed('ranked', gameType, id)) ?? '';
}

interface RankedCandidate {
  gameType: GameType;
  rankedFormat: string;
  ownedHeroes: number;
  /** Null until loaded. */
  legalDecks: number | null;
}

/** What the player is missing for ranked matches, or null. */
export function rankedReason({
  gameType,
  rankedFormat,
  ownedHeroes,
  legalDecks,
}: RankedCandidate): string | null {
  if (!rankedFormat) return 'This game has no ranked format yet';
  if (hasHeroes(gameType)) {
    if (ownedHeroes >= RANKED_MIN_HEROES) return null;
    return `Ranked needs ${RANKED_MIN_HEROES}+ heroes in your collection (${ownedHeroes} owned)`;
  }
  if (legalDecks === null || legalDecks >= RANKED_MIN_DECKS) return null;
  return `Ranked needs ${RANKED_MIN_DECKS}+ legal decks for this format (${legalDecks} found)`;
}

/** What a player has chosen for a quick match. */
export interface MatchChoices {
  gameType: GameType;
  formatId: string | undefined;
  tier: LobbyTierId;
  /** For games with heroes. It also decides their format. */
  dtStyle: DtStyle;
  /** For card games. */
  cardStyle: DtSelectionStyle;
}

interface Circumstances {
  /** Set if the chosen game's pack isn't installed: a game that can be played instead. */
  otherGame: GameType | undefined;
  /** Whether to replace "ranked": the player can't play it, and the match type is visible. */
  leavesRanked: boolean;
  /** The format for ranked matches of this game; "" if there is none. */
  rankedFormat: string;
}

/** Returns the choices, with forbidden ones replaced by allowed ones. */
export function allowedChoices(
  chosen: MatchChoices,
  { otherGame, leavesRanked, rankedFormat }: Circumstances,
): MatchChoices {
  if (otherGame) return { ...chosen, gameType: otherGame };
  const { gameType, formatId, dtStyle, cardStyle } = chosen;
  const tier = leavesRanked && chosen.tier === 'ranked' ? 'unranked' : chosen.tier;
  if (hasHeroes(gameType)) {
    const isAllowed = isStyleAllowedForTier(tier, DT_STYLE_TIER_STYLES[dtStyle]);
    return { ...chosen, tier, dtStyle: isAllowed ? dtStyle : 'draft' };
  }
  const isFormatRefused = tier === 'ranked' && !isTierAllowed(tier, gameType, formatId);
  return {
    ...chosen,
    tier,
    cardStyle: isStyleAllowedForTier(tier, cardStyle) ? cardStyle : 'bring3ban1',
    formatId: isFormatRefused && rankedFormat ? rankedFormat : formatId,
  };
}

/** The settings of a quick match, as far as they are known before the search. */
export function matchConfig(
  tier: LobbyTierId,
  gameType: GameType,
  formatId: string,
  style: DtSelectionStyle,
) {
  return lobbyConfigFor(tier, gameType, formatId, style) ?? defaultLobbyConfig(gameType, formatId, tier);
}
