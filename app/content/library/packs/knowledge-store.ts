/*
 * Keeps the player's knowledge level for each pack. The store starts from the copy on this device;
 * a choice updates the state, then the device, and finally the service if someone is signed in.
 */
import { storedJson } from '#modules/kit/device/stored-value';
import { map, nothing, oneOf, readOr } from '#shared/lib/reading';
import {
  KNOWLEDGE_LEVEL_KEYS,
  type KnowledgeLevel,
  type KnowledgeRequest,
} from '#shared/packs/knowledge-levels';
import { callService } from '../../../core/api/call-service';
import { jsonRequest } from '../../../core/api/json-request';
import { playerPath } from '../../../core/api/player-requests';
import { createPlayerStore } from '../../../core/session/player-store';
import { sessionPlayerId } from '../../../core/session/session';

type KnowledgeLevels = Readonly<Record<string, KnowledgeLevel>>;

interface KnowledgeStore {
  /** Pack id → how well the player knows the game. */
  levels: KnowledgeLevels;
  chooseLevel(packId: string, level: KnowledgeLevel): void;
}

/**
 * Stored data that doesn't read as a map of known levels becomes an empty map, so the store can
 * always start.
 */
const storedLevels = storedJson<KnowledgeLevels>('player', 'vyr_knowledgeLevels', (found) =>
  readOr(map(oneOf(KNOWLEDGE_LEVEL_KEYS)), found, {}),
);

export const useKnowledgeStore = createPlayerStore<KnowledgeStore>((set, get) => {
  return {
    levels: storedLevels.read(),

    chooseLevel(packId, level) {
      // Builds a new object, so subscribers see the change and the other packs keep their levels:
      // `{ mtg: 'average' }` plus `sme` for `lorcana` gives both entries.
      const levels = { ...get().levels, [packId]: level };
      set({ levels });
      storedLevels.write(levels);
      // Without a signed-in player the choice stays on this device.
      const playerId = sessionPlayerId();
      if (playerId) tellService(playerId, packId, level);
    },
  };
});

/** Errors are ignored, because the client only reads the level from this device. */
function tellService(playerId: string, packId: string, knowledgeLevel: KnowledgeLevel): void {
  const path = `${playerPath(playerId)}/packs/${packId}/knowledge`;
  callService(path, nothing, jsonRequest<KnowledgeRequest>('PATCH', { knowledgeLevel })).catch(() => {});
}
