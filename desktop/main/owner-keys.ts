import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { BridgeHandlers, ChannelsOf } from '#shared/bridge/protocol';
import { filledText, map, type Read, read } from '#shared/lib/reading';
import { ownValue } from '#shared/lib/records';
import { replaceFileSync } from '../files/write-file';

const OwnerKeys = map(map(filledText));

/**
 * Keeps the keys to the tournaments that players of this device created. They open a tournament to whoever holds them,
 * so each player gets their own alone, and no other user of the computer can read the file.
 */
export function ownerKeyHandlers({ dataDir }: { dataDir: string }): BridgeHandlers<ChannelsOf<'owner-keys'>> {
  const path = join(dataDir, 'vyr_owner_keys.json');

  function load(): Read<typeof OwnerKeys> {
    try {
      const { success, output } = read(OwnerKeys, JSON.parse(readFileSync(path, 'utf8')));
      return success ? output : {};
    } catch {
      return {};
    }
  }

  return {
    'owner-keys:list': (playerId) => ownValue(load(), playerId) ?? {},
    'owner-keys:save'(playerId, tournamentId, key) {
      const entry = [playerId, tournamentId, key];
      if (!entry.every((part): part is string => typeof part === 'string' && part !== '')) {
        throw new Error('Invalid owner key');
      }
      const [player = '', tournament = '', value = ''] = entry;
      const players = load();
      const keys = { ...ownValue(players, player), [tournament]: value };
      replaceFileSync(path, JSON.stringify({ ...players, [player]: keys }), { mode: 0o600 });
    },
  };
}
