/*
 * Opens three lobbies for players of the cast while the family is being set up. They all go
 * through one helper, which adjusts the settings, opens the lobby in the shared book and seats its
 * host.
 */
import type { PlayerRecord } from '#shared/api/players';
import type { LobbySettings } from '#shared/lobby/lobby-settings';
import { defaultLobbyConfig } from '#shared/lobby/quick-match';
import { TeamMode } from '#shared/lobby/team-modes';
import type { Ground } from '../core/family';
import { players } from '../players/players';
import { lobbies } from './lobbies';
import { soundSettings } from './lobby-book';

/** Open lobbies in which sample players wait for an opponent. */
export function sampleLobbies({ use }: Ground) {
  const { cast } = use(players);
  const { book, sitDown } = use(lobbies);

  function open(host: PlayerRecord, title: string, settings: LobbySettings | null): void {
    // Manual dice input, so that players without a camera can join.
    const sound = settings && soundSettings({ ...settings, diceInputMethod: 'manual' });
    // Without settings, or when soundSettings returns nothing usable, the lobby is left out
    // without an error.
    if (sound) sitDown(book.open({ title, host, settings: sound }), host);
  }
  open(cast.otto, 'Second cup of tea', defaultLobbyConfig('DICE_THRONE', 'bring3ban1'));
  open(cast.wren, 'Forty life, one bad idea', defaultLobbyConfig('MTG', 'commander'));
  // The mode stands after the spread, so that it replaces the preset's own.
  open(cast.fern, 'Two against two, heroes by lot', {
    ...defaultLobbyConfig('DICE_THRONE', 'select-hero'),
    mode: TeamMode.TEAMS,
  });
}
