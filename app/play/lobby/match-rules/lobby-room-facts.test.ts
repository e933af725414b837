/*
 * Checks the texts that players read about a lobby: the list of facts from `lobbyFacts` and the
 * explanations from `ruleDescriptions`. The facts are flattened into one string per case, so a
 * missing, extra or reordered fact fails the test. The other tests cover values outside the known
 * lists and the settings that add or remove a rule text.
 */
import { expect, test } from 'vitest';
import { ToldSettings } from '#shared/api/lobbies';
import { read } from '#shared/lib/reading';
import type { LobbySettings } from '#shared/lobby/lobby-settings';
import { lobbyFacts } from './lobby-room-facts';
import { ruleDescriptions } from './rule-descriptions';

/**
 * The slug stands in for the hero's name, so no name lookup is needed here.
 */
const factsOf = (settings: LobbySettings) =>
  lobbyFacts(settings, settings.characterSlug ?? null)
    .map(({ label, value }) => `${label} ${value}`)
    .join(', ');

// Most settings are left out on purpose, to pin the defaults too. The cases also fix the timer's
// unit: 45 reads "45s" for Dice Throne, while 25 reads "25 min" for Magic.
test.each<[LobbySettings, string]>([
  [
    { mode: '1v1', selectionMode: 'pick', characterSlug: 'Monk', timerEnabled: true, timerDuration: 45 },
    'Game Dice Throne, Mode 1v1 Duel, Character Select Pick Character, Character Monk, Starting HP 50, Dice Input Manual, Match type Unranked, Turn Timer 45s, Players 2',
  ],
  [
    { gameType: 'MTG', mtgFormat: 'commander', timerEnabled: true, timerDuration: 25 },
    'Game Magic: The Gathering, Starting Life 20, Format Commander, Commander Damage Enabled, Match type Unranked, Turn Timer 25 min, Players 2',
  ],
  [
    {
      gameType: 'ONE_PIECE_TCG',
      format: 'standard',
      tier: 'ranked',
      deckMode: 'bring3ban1',
      matchLength: 'bo3',
    },
    "Game One Piece Card Game, Starting Life From your deck's Leader, Format Standard, Match Length Best of 3, Deck Mode Bring 3, Ban 1, Match type Ranked, Turn Timer Off, Players 2",
  ],
  [
    { gameType: 'POKEMON_TCG', startingPrizes: 4 },
    'Game Pokémon TCG, Prize Cards 4, Bench Size 5, Match type Unranked, Turn Timer Off, Players 2',
  ],
  [
    { gameType: 'LORCANA', format: 'core', startingHealth: 25 },
    'Game Disney Lorcana, Lore Goal 25, Format Core Constructed, Match type Unranked, Turn Timer Off, Players 2',
  ],
])('the facts for the settings %j are: %s', (settings, facts) => {
  expect(factsOf(settings)).toBe(facts);
});

test('a value unknown to this version is shown unchanged', () => {
  // Neither value has a label of its own, so the facts must fall back to the text that `read` kept
  // beside the known fields.
  const { output } = read(ToldSettings, { gameType: 'MTG', deckMode: 'chaos', matchLength: 'bo7' });
  const facts = lobbyFacts(output as ToldSettings, null);
  expect(facts).toContainEqual(expect.objectContaining({ label: 'Deck Mode', value: 'chaos' }));
  expect(facts).toContainEqual(expect.objectContaining({ label: 'Match Length', value: 'bo7' }));
});

test("the rule texts depend on the lobby's settings", () => {
  // The index 2 used below is the format section, which follows two general sections for Magic and
  // Yu-Gi-Oh!.
  const told = (settings: LobbySettings) =>
    ruleDescriptions(settings).map(({ title, text }) => `${title}: ${text}`);
  // No starting life is set, so the 40 comes from the default of the commander text.
  expect(told({ gameType: 'MTG', mtgFormat: 'commander' })[2]).toMatch(
    /^Commander Format: .*40 life.*21 combat/,
  );
  // The number 21 occurs only in the sentence about commander damage, so its absence shows that
  // the sentence was dropped.
  expect(told({ gameType: 'MTG', format: 'commander', commanderDamage: false })[2]).not.toContain('21');
  // There is no text for this format, so just the two general sections remain.
  expect(told({ gameType: 'MTG', format: 'pauper' })).toHaveLength(2);
  expect(told({ gameType: 'YU_GI_OH' })[2]).toMatch(/^Advanced Format/);
  expect(told({ gameType: 'ONE_PIECE_TCG' })).toEqual([]);
});
