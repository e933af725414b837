/*
 * Turns lobby settings into the labelled facts that the rules card lists, and provides the label
 * helpers that the rule descriptions share. `lobbyFacts` writes down every possible fact in
 * display order, with a falsy value where one doesn't apply, and filters those out at the end. Two
 * generations of settings are supported: a common `format` is looked up first, and game-specific
 * fields such as `mtgFormat` or `loreGoal` are read when that finds nothing. A missing game type
 * is treated as Dice Throne.
 */
import type { ToldSettings } from '#shared/api/lobbies';
import { findFormat } from '#shared/formats/formats';
import { hasHeroes } from '#shared/games/has-heroes';
import { capitalize } from '#shared/lib/texts';
import type { DeckModeId } from '#shared/lobby/deck-modes';
import type { DraftMode } from '#shared/lobby/draft-modes';
import { lobbySettingsTier } from '#shared/lobby/lobby-defaults';
import type { LobbySettings } from '#shared/lobby/lobby-settings';
import { startFromDeckLabel } from '#shared/lobby/setting-texts';
import { START_VALUE_LABELS } from '#shared/lobby/start-values';
import { TeamMode } from '#shared/lobby/team-modes';
import { LOBBY_TIERS } from '#shared/lobby/tiers';
import { STANDBY_TIMER_DURATION } from '#shared/lobby/timers';
import { GAME_NAMES } from '../../../content/games/game-names';
import { lobbyModeName, MATCH_LENGTH_LABELS } from '../../lobbies/lobby-facts';

/** A fact about the match, with the name of its icon. */
export interface LobbyFact {
  /**
   * Passed to the `Icon` component as its name.
   */
  icon: string;
  /**
   * `MatchRulesCard` uses the label as the React key, so it has to be unique within one list of
   * facts.
   */
  label: string;
  value: string | number;
}

/**
 * Also supplies the section titles in the rule descriptions. The `Record` type makes a new draft
 * mode a compile error until it has a label here.
 */
export const SELECTION_MODE_LABELS: Readonly<Record<DraftMode, string>> = {
  draft: 'Draft / Ban',
  pick: 'Pick Character',
  random: 'Random',
};

const DECK_MODE_FACT_LABELS: Readonly<Record<DeckModeId, string>> = {
  select: 'Pick a deck',
  bring3ban1: 'Bring 3, Ban 1',
  random: 'Random deck',
};

export function teamModeLabel({ mode = TeamMode.DUEL }: LobbySettings): string {
  return lobbyModeName(mode);
}

/** "" for Dice Throne, whose formats are the same as the selection modes. */
export function lobbyFormatLabel({ gameType, format, mtgFormat, yugiohFormat }: LobbySettings): string {
  // A missing game type has to return early as well, since the lookup below needs a game.
  if (!gameType || hasHeroes(gameType)) return '';
  // The common format wins over the older fields. With `{ gameType: 'MTG', mtgFormat: 'commander'
  // }` there is no common format to find, so the older field gives "Commander".
  const named = findFormat(gameType, format)?.name;
  if (named) return named;
  // `||` is used so that an empty stored name also becomes the default.
  if (gameType === 'MTG') return capitalize(mtgFormat || 'standard');
  return gameType === 'YU_GI_OH' ? capitalize(yugiohFormat || 'advanced') : '';
}

/**
 * The format may be stored in either field, so both are checked. The game type isn't looked at;
 * callers must check that the game is Magic themselves.
 */
export function isCommander({ format, mtgFormat }: LobbySettings): boolean {
  return format === 'commander' || mtgFormat === 'commander';
}

/** The starting health or life, or the goal of the game. */
function startValueFact(settings: LobbySettings): LobbyFact[] {
  const { gameType = 'DICE_THRONE', startingHealth, startingLP, loreGoal } = settings;
  // Hero games return before the format lookup, so a selection format in the settings has no
  // influence on the starting HP.
  if (hasHeroes(gameType)) return [{ icon: 'heart', label: 'Starting HP', value: startingHealth ?? 50 }];
  const format = findFormat(gameType, settings.format);
  if (format) {
    const start = START_VALUE_LABELS[gameType];
    // The order matters: a value that comes from the deck replaces any number. A ranked One Piece
    // lobby in the standard format thus shows "From your deck's Leader". Otherwise the host's
    // number is used, then the format's default.
    const value =
      startFromDeckLabel(lobbySettingsTier(settings), gameType, format.id) ??
      startingHealth ??
      format.lifeDefault;
    // A format that counts up treats the same number as a target. Lorcana's core format with
    // `startingHealth: 25` gives "Lore Goal 25" with a star instead of a starting value with a
    // heart.
    return [
      format.countUp
        ? { icon: 'star', label: `${start} Goal`, value }
        : { icon: 'heart', label: `Starting ${start}`, value },
    ];
  }
  // From here on no common format was found, so each game reads its own older field and default.
  // These defaults match the fallbacks in `OLDER_SETTINGS`; keep them equal.
  if (gameType === 'MTG') return [{ icon: 'heart', label: 'Starting Life', value: startingHealth ?? 20 }];
  if (gameType === 'YU_GI_OH') return [{ icon: 'heart', label: 'Starting LP', value: startingLP ?? 8000 }];
  // Other games get an empty list, which adds nothing when spread into the facts.
  return gameType === 'LORCANA' ? [{ icon: 'star', label: 'Lore Goal', value: loreGoal ?? 20 }] : [];
}

function timerText({ gameType = 'DICE_THRONE', timerEnabled, timerDuration }: LobbySettings): string {
  // A stored duration is ignored while the timer is off, so it can't show up as if it were in
  // force.
  if (!timerEnabled) return 'Off';
  return `${timerDuration ?? STANDBY_TIMER_DURATION}${gameType === 'DICE_THRONE' ? 's' : ' min'}`;
}

/** All facts about the match. `heroName` is set if all players play the same hero. */
export function lobbyFacts(settings: ToldSettings, heroName: string | null): LobbyFact[] {
  const { gameType = 'DICE_THRONE', selectionMode, matchLength, deckMode, maxPlayers = 2 } = settings;
  const isHeroGame = hasHeroes(gameType);
  // Prize cards and bench size are shown only if the Pokémon lobby has no recognised common
  // format.
  const isOlderPokemon = gameType === 'POKEMON_TCG' && !findFormat(gameType, settings.format);
  // The value type is widened so that a condition can be written inline as `condition && value`.
  // This keeps the display order readable from top to bottom.
  const facts: (Omit<LobbyFact, 'value'> & { value: LobbyFact['value'] | null | undefined | false })[] = [
    { icon: 'dice', label: 'Game', value: settings.otherGame ?? GAME_NAMES[gameType] },
    { icon: 'sword', label: 'Mode', value: isHeroGame && teamModeLabel(settings) },
    {
      icon: 'users',
      label: 'Character Select',
      value:
        isHeroGame && (selectionMode ? SELECTION_MODE_LABELS[selectionMode] : settings.otherSelectionMode),
    },
    { icon: 'crown', label: 'Character', value: isHeroGame && selectionMode === 'pick' && heroName },
    ...startValueFact(settings),
    { icon: 'cards', label: 'Prize Cards', value: isOlderPokemon && (settings.startingPrizes ?? 6) },
    { icon: 'shield', label: 'Bench Size', value: isOlderPokemon && (settings.benchSize ?? 5) },
    { icon: 'shield', label: 'Format', value: lobbyFormatLabel(settings) },
    {
      icon: 'sword',
      label: 'Commander Damage',
      value:
        gameType === 'MTG' &&
        isCommander(settings) &&
        (settings.commanderDamage === false ? 'Disabled' : 'Enabled'),
    },
    {
      icon: 'dice',
      label: 'Dice Input',
      value: isHeroGame && (settings.diceInputMethod === 'cv' ? 'Camera (CV)' : 'Manual'),
    },
    {
      icon: 'trophy',
      label: 'Match Length',
      value: !isHeroGame && (matchLength ? MATCH_LENGTH_LABELS[matchLength] : settings.otherMatchLength),
    },
    {
      icon: 'collection',
      label: 'Deck Mode',
      value: !isHeroGame && (deckMode ? DECK_MODE_FACT_LABELS[deckMode] : settings.otherDeckMode),
    },
    { icon: 'trophy', label: 'Match type', value: LOBBY_TIERS[lobbySettingsTier(settings)].label },
    { icon: 'bolt', label: 'Turn Timer', value: timerText(settings) },
    { icon: 'users', label: 'Players', value: maxPlayers },
  ];
  // Drops each fact with a falsy value. That includes an empty text and the number 0, so a fact
  // that must show zero would need it as a string. `value` is taken out and put back so that its
  // type narrows to `string | number`.
  return facts.flatMap(({ value, ...fact }) => (value ? [{ ...fact, value }] : []));
}
