/*
 * Checks the pure functions behind the lobby page: what a player may do, why a start is blocked
 * and which heroes a match begins with. The tables build small lobbies of two ready players, Ada
 * and Bea, and look at them from Ada's side. No store, page or connection is involved.
 */
import { expect, test } from 'vitest';
import type { LobbyPlayer, LobbyState } from '#shared/api/lobbies';
import type { LobbySettings } from '#shared/lobby/lobby-settings';
import { lobbyRules, lobbyStartBlocker, startHeroes } from './lobby-rules';

const deck = { id: 'd', name: 'Deck', identity: [] };
/**
 * Ready by default, so that readiness doesn't get in the way of the rule under test.
 */
const member = (id: string, fields: Partial<LobbyPlayer> = {}): LobbyPlayer => ({
  id,
  displayName: id,
  isHost: false,
  isReady: true,
  ...fields,
});
/**
 * `maxPlayers` isn't set unless a test does so. The rules then assume two seats, and with two
 * players `openSeats` is 0.
 */
const lobby = (
  settings: LobbySettings,
  hostId: string | null = 'ada',
  ada: Partial<LobbyPlayer> = {},
): LobbyState => ({
  code: 'AB2Z',
  title: '',
  hostId,
  visibility: 'public',
  players: [member('ada', ada), member('bea')],
  settings,
});
/**
 * No dice zone and no chosen hero, the case in which `cameraBlocked` and `needsRandomPick` can
 * become true.
 */
const ADA = { playerId: 'ada', isZonesReady: false, randomHero: null };

// An empty `hostId` counts as no host, so Ada may manage the lobby without being its host. The
// deck rows cover both sources of the count, `decks` and `deckCount`. In the last row two decks
// are too many for "select", so `decksOk` is false although there is no hint.
test.each<[LobbyState, Partial<ReturnType<typeof lobbyRules>>]>([
  [lobby({}), { isHost: true, canManage: true, isDiceThrone: true, goesToDraft: false, openSeats: 0 }],
  [lobby({}, 'bea'), { isHost: false, canManage: false, hasHost: true }],
  [lobby({}, ''), { isHost: false, canManage: true, hasHost: false }],
  [lobby({ diceInputMethod: 'cv' }), { cameraBlocked: true }],
  [lobby({ gameType: 'MTG', diceInputMethod: 'cv' }), { cameraBlocked: true }],
  [lobby({ selectionMode: 'draft' }), { needsDraft: false, goesToDraft: true }],
  [lobby({ selectionMode: 'draft', tier: 'ranked' }), { needsDraft: true }],
  [lobby({ selectionMode: 'random' }), { needsRandomPick: true, goesToDraft: false }],
  [lobby({ selectionMode: 'random' }, 'bea'), { choosesRandomHero: false, needsRandomPick: false }],
  [
    lobby({ gameType: 'MTG', deckMode: 'bring3ban1' }),
    { needsDraft: true, goesToDraft: true, deckHint: 'Choose 3 decks for Bring 3 Ban 1' },
  ],
  [
    lobby({ gameType: 'MTG', deckMode: 'random' }, 'ada', { decks: [deck] }),
    { deckHint: 'Choose at least 2 decks for Random' },
  ],
  [lobby({ gameType: 'MTG', deckMode: 'random' }, 'ada', { deckCount: 2 }), { deckHint: null }],
  [
    lobby({ gameType: 'MTG', deckMode: 'select' }, 'ada', { decks: [deck, deck] }),
    { decksOk: false, deckHint: null },
  ],
])('the rules for the lobby %j include %j', (state, expected) => {
  // `toMatchObject` compares just the listed fields, so each row names what matters to it.
  expect(lobbyRules(state, ADA)).toMatchObject(expected);
});

// The arguments are chosen so that later reasons apply too: with one player, nobody ready and no
// hero picked, the number of players wins.
test("of several reasons why the match can't start, the first one is shown", () => {
  expect(lobbyStartBlocker(1, false, true)).toBe('Need 2 players');
  expect(lobbyStartBlocker(2, false, true)).toBe('Waiting for everyone to ready');
  expect(lobbyStartBlocker(2, true, true)).toBe('Pick a hero first');
  expect(lobbyStartBlocker(2, true, false)).toBeNull();
});

// In draft mode the fallback list decides by seat: seat 0 gets "barbarian", seat 1 "moon-elf". In
// random mode Ada's own pick is used, and Bea's is left empty for the service.
test.each<[LobbySettings, string | null, Record<string, string>]>([
  [{ selectionMode: 'draft' }, null, { ada: 'barbarian', bea: 'moon-elf' }],
  [{ selectionMode: 'pick', characterSlug: 'monk' }, null, { ada: 'monk', bea: 'monk' }],
  [{ selectionMode: 'random' }, 'ninja', { ada: 'ninja', bea: '' }],
  [{ gameType: 'MTG' }, null, {}],
])('the heroes at the start with the settings %j', (settings, randomHero, heroes) => {
  expect(startHeroes(lobby(settings), { playerId: 'ada', randomHero })).toEqual(heroes);
});
