/*
 * Builds the explanatory texts for a lobby's game and settings. `ruleDescriptions` picks the
 * game's function from `DESCRIPTIONS`, which returns titled sections in display order and inserts
 * numbers from the settings. Magic and Yu-Gi-Oh! add a last section through `formatDescription` if
 * their format has a text. Titles come from the same label helpers as the lobby facts, so both use
 * the same names.
 */
import type { GameType } from '#shared/games/game-types';
import { ownValue } from '#shared/lib/records';
import { type DraftMode, RANDOM_DRAFT_MIN_HEROES, RANDOM_DRAFT_OFFER } from '#shared/lobby/draft-modes';
import type { LobbySettings } from '#shared/lobby/lobby-settings';
import { TeamMode } from '#shared/lobby/team-modes';
import { lobbyFormatLabel, SELECTION_MODE_LABELS, teamModeLabel } from './lobby-room-facts';

/**
 * The card uses `title` as the React key, so titles must differ within one result.
 */
interface RuleDescription {
  title: string;
  text: string;
}

/**
 * The `Record` type forces a text for each team mode; a missing one would be a compile error and
 * not a blank section.
 */
const TEAM_MODE_RULES: Readonly<Record<TeamMode, string>> = {
  '1v1': 'Two heroes face each other until one of them falls.',
  '2v2': 'Two teams of two: partners sit across from each other, and a team shares its fate.',
  ffa: 'Three to six heroes fight each for themselves. The last one standing wins.',
  '2v2v2': 'Three teams of two. The last team with a hero standing wins.',
};

/**
 * The numbers in the random text come from the shared constants, so it follows when those change.
 */
const SELECTION_RULES: Readonly<Record<DraftMode, string>> = {
  draft: 'Each player brings three heroes and bans one of the other’s, then picks from what is left.',
  pick: 'One hero is chosen in the lobby, and everybody plays it.',
  random: `The host is offered ${RANDOM_DRAFT_OFFER} random heroes of their own, and keeps one. That takes a collection of at least ${RANDOM_DRAFT_MIN_HEROES}. Everybody else plays a hero that is drawn when the match starts.`,
};

/**
 * The table key used when a lobby stores no format at all. A format that is stored but has no
 * entry is a different case and gets no section.
 */
const UNKNOWN_FORMAT = '';

/**
 * The entries are functions because the commander text depends on the settings; the others ignore
 * the argument.
 */
const MAGIC_FORMATS: Readonly<Record<string, (settings: LobbySettings) => string>> = {
  standard: () => 'Decks of at least 60 cards from the latest sets, with no more than four of any card.',
  // An unset `commanderDamage` keeps the second sentence. With `{ startingHealth: 30,
  // commanderDamage: false }` the list holds one sentence and `false`; the filter removes the
  // latter before joining, so the text ends after "30 life."
  commander: ({ startingHealth = 40, commanderDamage }) =>
    [
      `A legendary creature leads a deck of 100 different cards. Players start at ${startingHealth} life.`,
      commanderDamage !== false &&
        '21 combat damage from one commander eliminates a player, whatever life is left.',
    ]
      .filter(Boolean)
      .join(' '),
  modern: () => 'Decks of at least 60 cards from the sets since 2003, without those on the ban list.',
  legacy: () => 'Decks of at least 60 cards from every set there is, without those on the ban list.',
  [UNKNOWN_FORMAT]: () => 'Bring any deck that all of you are happy with.',
};

/**
 * Plain strings are enough here, since neither format's text depends on the settings.
 */
const YUGIOH_FORMATS: Readonly<Record<string, string>> = {
  advanced: 'Decks of 40 to 60 cards by the current list of forbidden and limited cards.',
  traditional: 'Cards that are forbidden elsewhere may be played here, one of each.',
  [UNKNOWN_FORMAT]: 'Bring any deck that all of you are happy with.',
};

/**
 * A game may be left out, in which case it has no rule texts. The functions run only for the
 * lobby's own game.
 */
const DESCRIPTIONS: Partial<Record<GameType, (settings: LobbySettings) => RuleDescription[]>> = {
  DICE_THRONE: (settings) => {
    // `mode` has a default but `selectionMode` doesn't: an unset mode is explained as a duel,
    // whereas an unset selection mode leaves its section out.
    const { mode = TeamMode.DUEL, selectionMode } = settings;
    return [
      {
        title: 'Dice Throne',
        text: 'On your turn you roll five dice up to three times, and keep those that you like. Their combinations trigger your hero’s attacks, against which the other rolls to defend. Combat Points pay for upgrades and action cards. The last hero standing wins.',
      },
      { title: teamModeLabel(settings), text: TEAM_MODE_RULES[mode] },
      ...(selectionMode
        ? [{ title: SELECTION_MODE_LABELS[selectionMode], text: SELECTION_RULES[selectionMode] }]
        : []),
    ];
  },
  // The bench size falls back to 5, as it does in `lobbyFacts`, so the text names a number even if
  // the lobby stores none.
  POKEMON_TCG: ({ benchSize = 5, startingHealth = 6 }) => [
    {
      title: 'Pokémon TCG',
      text: `Your Active Pokémon fights, with up to ${benchSize} more on your bench. Each player lays out ${startingHealth} Prize cards face down and takes one for every Pokémon that they knock out. You win with your last Prize card, or when the other has no Pokémon left or no card to draw.`,
    },
    {
      title: 'Turn Flow',
      text: 'Draw a card. Then attach one Energy, evolve, play Trainers and retreat as you like. An attack ends your turn.',
    },
    {
      title: 'Status Conditions',
      text: 'The Active Pokémon can be asleep, burned, confused, paralyzed or poisoned. It recovers when it moves to the bench or evolves.',
    },
  ],
  // The format text is looked up by `format`, then `mtgFormat`, then `UNKNOWN_FORMAT`. A lobby
  // without either gets the general "any deck" text. One with an unlisted format, such as
  // "pauper", finds no function; `?.` then yields undefined and the section is dropped.
  MTG: (settings) => [
    {
      title: 'Magic: The Gathering',
      text: `Players start at ${settings.startingHealth ?? 20} life, and cast creatures and spells with the mana of their lands. You lose at 0 life, with ten poison counters, or when you have to draw from an empty library.`,
    },
    {
      title: 'Turn Phases',
      text: 'Untap, upkeep and draw. A main phase, combat and a second main phase. At the end you discard down to seven cards.',
    },
    ...formatDescription(
      settings,
      ownValue(MAGIC_FORMATS, settings.format ?? settings.mtgFormat ?? UNKNOWN_FORMAT)?.(settings),
    ),
  ],
  // No section depends on the format here, so the result has three entries for any Lorcana lobby.
  LORCANA: ({ startingHealth = 20 }) => [
    {
      title: 'Disney Lorcana',
      text: `The first to ${startingHealth} lore wins. Ink pays for your characters, who quest for lore or challenge those of the other that are exerted.`,
    },
    {
      title: 'Turn Flow',
      text: 'Ready your cards and draw one. Then ink a card, play, quest and challenge in any order.',
    },
    {
      title: 'Inkwell System',
      text: 'Once a turn you may put a card with the inkwell mark face down into your inkwell. It gives one ink each turn from then on.',
    },
  ],
  // The format lookup follows the same order as for Magic, but the table holds finished strings,
  // so nothing is called.
  YU_GI_OH: (settings) => [
    {
      title: 'Yu-Gi-Oh!',
      text: `Players start with ${settings.startingHealth ?? 8000} life points. You may summon one monster a turn in the normal way, and the strong ones ask for others as tributes. You win when the other has no life points left, or has to draw from an empty deck.`,
    },
    {
      title: 'Turn Phases',
      text: 'Draw and standby. Main phase 1, battle and main phase 2. Then the end phase.',
    },
    ...formatDescription(
      settings,
      ownValue(YUGIOH_FORMATS, settings.format ?? settings.yugiohFormat ?? UNKNOWN_FORMAT),
    ),
  ],
};

/**
 * Returns a list of one or none, so that callers can spread it without a check. For a commander
 * lobby the title becomes "Commander Format".
 */
function formatDescription(settings: LobbySettings, text: string | undefined): RuleDescription[] {
  return text ? [{ title: `${lobbyFormatLabel(settings)} Format`, text }] : [];
}

/** Explains the rules of the game with these settings. Empty for games without such texts. */
export function ruleDescriptions(settings: LobbySettings): RuleDescription[] {
  // Two fallbacks apply: a missing game type is explained as Dice Throne, and a game without an
  // entry gives an empty list, on which the card relies to hide its button.
  return ownValue(DESCRIPTIONS, settings.gameType ?? 'DICE_THRONE')?.(settings) ?? [];
}
