/*
 * Works out the texts and facts shown around a draft. The context is gathered from the lobby or
 * the quick match, since the draft doesn't carry the match settings shown here. From the draft
 * come its style and phase; the style selects the list of steps, and the phase gives the position
 * in that list. Header chips and info rows combine both sources and leave out whatever isn't
 * known.
 */
import type { DraftState } from '#shared/api/drafts';
import type { MatchLength } from '#shared/formats/format-table';
import { findFormat } from '#shared/formats/formats';
import type { GameType } from '#shared/games/game-types';
import { hasHeroes } from '#shared/games/has-heroes';
import { capitalize } from '#shared/lib/texts';
import { BRING_COUNT, type DraftMode } from '#shared/lobby/draft-modes';
import type { DraftPhase } from '#shared/lobby/draft-phases';
import { formatSummaryRows } from '#shared/lobby/format-summary';
import { startFromDeckLabel } from '#shared/lobby/setting-texts';
import { GAME_NAMES } from '../../content/games/game-names';
import { useLobbyStore } from '../lobby/lobby-store';
import { useMatchmakingStore } from '../quick-match/matchmaking-store';

/** What the client knows about the match for which the draft is held. */
export interface DraftMatchContext {
  gameType: GameType;
  /** The name of a game that this version doesn't know. */
  otherGame?: string | undefined;
  /**
   * Undefined if neither the lobby nor the quick match states a format.
   */
  formatId?: string | undefined;
  /**
   * Undefined means unknown, which differs from false: unknown shows nothing, false shows
   * "Unranked".
   */
  ranked?: boolean | undefined;
  /**
   * Only known from lobby settings, as the quick match doesn't supply it.
   */
  matchLength?: MatchLength | undefined;
}

/** Takes the context from the lobby or the quick match that led to the draft. */
export function useDraftContext(code: string): DraftMatchContext {
  // Leaving the draft's page resets `lobby`, but the player may come back. `lastLobby` is kept.
  const settings = useLobbyStore(
    ({ lobby, lastLobby }) => (lobby ?? (lastLobby?.code === code ? lastLobby : null))?.settings,
  );
  const matchResult = useMatchmakingStore((store) => store.matchResult);
  const gameType = useMatchmakingStore((store) => store.gameType);
  const format = useMatchmakingStore((store) => store.format);
  // The store may still hold the result of another match, so it only counts if its lobby code is
  // that of this draft.
  const match = matchResult?.lobbyCode === code ? matchResult : null;
  // Each value is taken from the lobby settings first, then from the match. Without either, the
  // game falls back to a fixed one, and the other values stay undefined so that no row claims
  // something unknown.
  return {
    gameType: settings?.gameType ?? (match ? gameType : 'DICE_THRONE'),
    otherGame: settings?.otherGame,
    formatId: settings?.format ?? ((match && format) || undefined),
    ranked: settings?.ranked ?? (match ? match.queueType === 'RANKED' : undefined),
    matchLength: settings?.matchLength,
  };
}

export type DraftStyle = DraftMode | 'deck';

/**
 * A deck draft has one style whatever its selection mode is, because its steps are the same four
 * with other words.
 */
export function draftStyle({
  itemKind,
  selectionMode,
}: Pick<DraftState, 'itemKind' | 'selectionMode'>): DraftStyle {
  return itemKind === 'deck' ? 'deck' : selectionMode;
}

/**
 * Hero and deck drafts share a name, since both follow the same bring and ban rules.
 */
export const DRAFT_STYLE_NAMES: Readonly<Record<DraftStyle, string>> = {
  draft: 'Bring 3 Ban 1',
  deck: 'Bring 3 Ban 1',
  pick: 'Select a Hero',
  random: 'Random Hero',
};

export interface DraftStep {
  /**
   * Identifies the step within its list and serves as its React key.
   */
  key: string;
  label: string;
  hint: string;
}

/**
 * Takes singular and plural separately, because "heroes" can't be formed by adding an s. The order
 * must match the indexes in `STEP_OF_PHASE`.
 */
function bringSteps(item: 'hero' | 'deck', items: string): readonly DraftStep[] {
  const title = capitalize(items);
  return [
    {
      key: 'submit',
      label: `Submit ${BRING_COUNT} ${title}`,
      hint: `Each player brings ${BRING_COUNT} ${items}.`,
    },
    { key: 'ban', label: 'Ban 1', hint: `Each player bans 1 of their opponent's ${items}.` },
    { key: 'pick', label: 'Pick 1', hint: `Each player picks 1 remaining ${item} to play.` },
    { key: 'confirm', label: 'Confirm', hint: `Lock in your ${item} and the match begins.` },
  ];
}

/**
 * The lists differ in length: four steps with a ban, two without. Code that shows progress must
 * therefore take the length from here.
 */
const STEPS: Readonly<Record<DraftStyle, readonly DraftStep[]>> = {
  draft: bringSteps('hero', 'heroes'),
  deck: bringSteps('deck', 'decks'),
  pick: [
    { key: 'select', label: 'Select a Hero', hint: 'Choose 1 hero from your collection.' },
    { key: 'confirm', label: 'Confirm', hint: 'Lock in your hero to begin the match.' },
  ],
  random: [
    {
      key: 'offer',
      label: 'Pick 1 of 3',
      hint: 'Three heroes from your collection are offered. Pick one.',
    },
    { key: 'reveal', label: 'Reveal', hint: 'Both heroes are shown and the match begins.' },
  ],
};

export const draftSteps = (style: DraftStyle) => STEPS[style];

/**
 * Indexes into the four steps of `bringSteps`. The rolls count towards the step they precede: the
 * ban roll belongs to "Ban 1", the order roll to "Pick 1". A phase not listed here counts as step
 * 0, submitting.
 */
const STEP_OF_PHASE: Readonly<Partial<Record<DraftPhase, number>>> = {
  BAN_ROLL: 1,
  BAN_PHASE: 1,
  ORDER_ROLL: 2,
  ORDER_CHOICE: 2,
  PICK_PHASE: 2,
  CONFIRM: 3,
};

/** The index of the current step. After the last one, it is the number of steps. */
export function draftStepIndex(phase: DraftPhase, style: DraftStyle): number {
  // Checked first, because it holds for each style: all steps are then behind the players. For
  // `deck` this gives 4, for `pick` 2.
  if (phase === 'REVEAL' || phase === 'DONE') return draftSteps(style).length;
  if (style === 'draft' || style === 'deck') return STEP_OF_PHASE[phase] ?? 0;
  // The short drafts have two steps, so only confirming moves on to the second one.
  return phase === 'CONFIRM' ? 1 : 0;
}

/** The format, for games in which it isn't the same as the draft style. */
function formatOf({ gameType, formatId }: DraftMatchContext) {
  // In games with heroes the format would only repeat the draft style, so it is treated as absent.
  return hasHeroes(gameType) ? null : findFormat(gameType, formatId);
}

export function draftHeaderChips(context: DraftMatchContext): string[] {
  const { gameType, ranked } = context;
  // Stays undefined if it isn't known whether the match is ranked, so that the filter below
  // removes the chip.
  const type = ranked === undefined ? undefined : `${ranked ? 'Ranked' : 'Unranked'} Match`;
  // The name of an unknown game takes precedence over the name belonging to `gameType`.
  return [context.otherGame ?? GAME_NAMES[gameType], formatOf(context)?.name, type].filter(
    (chip) => chip !== undefined,
  );
}

export function matchInfoRows(
  draft: DraftState,
  context: DraftMatchContext,
): [label: string, value: string][] {
  const { gameType, ranked, matchLength } = context;
  const rows: [string, string][] = [
    ['Game', context.otherGame ?? GAME_NAMES[gameType]],
    ['Mode', DRAFT_STYLE_NAMES[draftStyle(draft)]],
  ];
  const format = formatOf(context);
  // Skipped for games with heroes and for a format that can't be found.
  if (format) {
    rows.push(['Format', format.name]);
    // The summary has more facts than fit here; only the start and the hand are picked, by key,
    // and either may be missing.
    const facts = formatSummaryRows(gameType, format.id);
    const start = facts.find(({ key }) => key === 'start');
    const hand = facts.find(({ key }) => key === 'hand');
    // An unknown ranking is treated like an unranked match here.
    const fromDeck = startFromDeckLabel(ranked ? 'ranked' : 'unranked', gameType, format.id);
    // If the starting value depends on the deck, that label replaces the format's fixed value.
    if (start) rows.push([`Starting ${start.label}`, fromDeck ?? start.value]);
    if (hand) rows.push([hand.label, hand.value]);
  }
  if (ranked !== undefined) rows.push(['Match Type', ranked ? 'Ranked' : 'Unranked']);
  if (matchLength) rows.push(['Match Length', matchLength === 'bo3' ? 'Best of 3' : 'Best of 1']);
  return rows;
}

export function deckName({ decks }: DraftState, id: string | null): string {
  // Covers a missing id, an id that isn't in the draft and an empty name alike.
  return (id !== null && decks[id]?.name) || 'Unknown deck';
}
