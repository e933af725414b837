/*
 * Combines the choices for a quick match from three sources: game and format from the matchmaking
 * store, tier and styles from local state, and the collection from the profile. From these it
 * derives the style, the roster size and what stands in the way of ranked matches. The rules then
 * compute a permitted version of the choices, and an effect writes the differences back, so that
 * the following render returns the corrected values. While the player is queued, nothing is
 * written back.
 */
import { useEffect, useState } from 'react';
import { formatOrDefault } from '#shared/formats/formats';
import { hasHeroes } from '#shared/games/has-heroes';
import { RANDOM_DRAFT_MIN_HEROES } from '#shared/lobby/draft-modes';
import type { DtSelectionStyle } from '#shared/lobby/quick-match';
import type { LobbyTierId } from '#shared/lobby/tiers';
import { WEBCAM_GAME_TYPES } from '../../content/games/game-lists';
import { useIsGameAvailable } from '../../content/games/installed-games';
import { useProfileStore } from '../../core/profile/profile-store';
import { useMonitoringStore } from '../../media/camera-profiles/monitoring-store';
import { useDeckList } from '../decks/use-deck-list';
import { NO_RANKED_CAMERA } from '../queue/queue-panel';
import { savedHeroes } from '../roster/heroes';
import { type DtStyle, rosterSizeFor } from '../roster/roster-rules';
import { useMatchmakingStore } from './matchmaking-store';
import {
  allowedChoices,
  DT_STYLE_FORMATS,
  DT_STYLE_TIER_STYLES,
  type MatchChoices,
  rankedFormatOf,
  rankedReason,
} from './quick-match-rules';
import { rememberedStyle } from './remembered-choices';

interface Stage {
  isQueued: boolean;
  /** The player is still in the first step, where the match type is visible and can be replaced automatically. */
  isFirst: boolean;
}

/** The player's choices. Those that the rules no longer allow are replaced with valid ones. */
export function useMatchChoices({ isQueued, isFirst }: Stage) {
  const gameType = useMatchmakingStore((store) => store.gameType);
  const format = useMatchmakingStore((store) => store.format);
  const { setFormat, setGameType } = useMatchmakingStore.getState();
  const collection = useProfileStore(savedHeroes);
  const isRankedReady = useMonitoringStore((store) => store.isRankedReady());
  const [tier, setTier] = useState<LobbyTierId>('unranked');
  const [cardStyle, setCardStyle] = useState<DtSelectionStyle>('select');
  // The stored style is read just once, when the state is created. Later changes come from
  // `setDtStyle`.
  const [wantsRandom, setWantsRandom] = useState(() => rememberedStyle() === 'random');
  const [selection, setSelection] = useState<string[]>([]);
  const isPlayable = useIsGameAvailable();

  const isHeroGame = hasHeroes(gameType);
  const formatId = formatOrDefault(gameType, format)?.id;
  const canBeRandom = collection.length >= RANDOM_DRAFT_MIN_HEROES;
  // The style isn't stored itself: the format decides between "select" and the rest, and
  // `wantsRandom` between "random" and "draft", which share a format. If the collection is too
  // small for random, the style becomes "draft" but the wish is kept, so it applies again once
  // there are enough heroes.
  const dtStyle: DtStyle =
    formatId === DT_STYLE_FORMATS.select ? 'select' : wantsRandom && canBeRandom ? 'random' : 'draft';
  const tierStyle = isHeroGame ? DT_STYLE_TIER_STYLES[dtStyle] : cardStyle;
  const rankedFormat = rankedFormatOf(gameType, formatId);
  const rankedDecks = useDeckList(gameType, rankedFormat, !isHeroGame && rankedFormat !== '');
  // Until the decks are ready their number is null, which doesn't count as a lack. Otherwise a
  // player with enough decks would be moved out of ranked while the list is still loading.
  const lacksForRanked = rankedReason({
    gameType,
    rankedFormat,
    ownedHeroes: collection.length,
    legalDecks: rankedDecks.status === 'ready' ? rankedDecks.eligible.length : null,
  });
  // Missing heroes, decks or a missing format take precedence; the camera is named only if nothing
  // else is lacking.
  const rankedBlock = lacksForRanked ?? (isRankedReady ? null : NO_RANKED_CAMERA);
  const rosterSize = rosterSizeFor(dtStyle, collection.length);

  function setDtStyle(style: DtStyle): void {
    setFormat(DT_STYLE_FORMATS[style]);
    // Choosing "select" leaves the wish for random as it was, because the format alone identifies
    // that style.
    if (style !== 'select') setWantsRandom(style === 'random');
  }

  const chosen: MatchChoices = { gameType, formatId, tier, dtStyle, cardStyle };
  // Only the first step may leave ranked by itself. In later steps the tier stays and
  // `rankedBlock` tells what is missing.
  const allowed = allowedChoices(chosen, {
    otherGame: isPlayable(gameType) ? undefined : WEBCAM_GAME_TYPES.find(isPlayable),
    leavesRanked: isFirst && rankedBlock !== null,
    rankedFormat,
  });
  // Runs after each render, as it has no dependency list. The comparisons end the cycle: if ranked
  // is blocked in the first step, "ranked" becomes "unranked", and in the next render both tiers
  // are equal and nothing is set. For a game that can't be played, only the game is replaced at
  // first; its other choices are checked in the render after that. `setDtStyle` and the direct
  // `setFormat` don't compete, since the rules leave `formatId` unchanged for games with heroes.
  useEffect(() => {
    if (isQueued) return;
    if (allowed.tier !== tier) setTier(allowed.tier);
    if (allowed.dtStyle !== dtStyle) setDtStyle(allowed.dtStyle);
    if (allowed.cardStyle !== cardStyle) setCardStyle(allowed.cardStyle);
    if (allowed.formatId && allowed.formatId !== formatId) setFormat(allowed.formatId);
    if (allowed.gameType !== gameType) setGameType(allowed.gameType);
  });

  return {
    gameType,
    isHeroGame,
    /** Whether the game's pack is installed. */
    isInstalled: isPlayable(gameType),
    formatId,
    tier,
    setTier,
    dtStyle,
    setDtStyle,
    cardStyle,
    setCardStyle,
    /** The style as the rules of match types name it. */
    tierStyle,
    /**
     * `lacksForRanked` is what the player is missing for ranked matches; `rankedBlock` also includes their cameras.
     * Null if nothing is missing.
     */
    lacksForRanked,
    rankedBlock,
    rosterSize,
    /** Without heroes that were removed from the collection since. */
    selected: selection.filter((slug) => collection.includes(slug)).slice(0, rosterSize),
    setSelection,
  };
}
