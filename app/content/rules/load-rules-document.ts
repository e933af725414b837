import { RulesDocument } from '#shared/api/rules';
import type { GameType } from '#shared/games/game-types';
import { callService, type FailedCall } from '../../core/api/call-service';
import { gamePackId } from '../games/game-packs';
import { parseRulesDocument, rulesDocForToday } from './rules-document';

type Failure = 'unauthorized' | 'missing' | 'error';

export type RulesLoadResult =
  | {
      status: 'ready';
      /** The sections that are in force today. */
      doc: RulesDocument | null;
      /** With past and future sections, to find the successor of a replaced one. */
      rawDoc: RulesDocument;
      source: 'pack' | 'server';
    }
  | { status: Failure; doc: null; rawDoc: null; source: null };

/** Reads files of installed packs. The pack store implements this. */
interface PackFiles {
  readPackFile(packId: string, name: string): Promise<string | null>;
}

/** Loads a game's rulebook from its installed pack or, if it has none, from the service. */
export async function loadRulesDocument(gameType: GameType, packs?: PackFiles): Promise<RulesLoadResult> {
  const packId = gamePackId(gameType);
  const text = packId ? await packs?.readPackFile(packId, 'rules.json').catch(() => null) : null;
  const fromPack = parseRulesDocument(text ?? null);
  if (fromPack) return ready(fromPack, 'pack');
  return callService(`/api/rules/${gameType}`, RulesDocument).then(
    (doc) => ready(doc, 'server'),
    ({ status }: FailedCall) => failed(REFUSALS.get(status) ?? 'error'),
  );
}

const REFUSALS: ReadonlyMap<number, Failure> = new Map([
  [401, 'unauthorized'],
  [404, 'missing'],
]);

function ready(rawDoc: RulesDocument, source: 'pack' | 'server'): RulesLoadResult {
  return { status: 'ready', doc: rulesDocForToday(rawDoc), rawDoc, source };
}

function failed(status: Failure): RulesLoadResult {
  return { status, doc: null, rawDoc: null, source: null };
}
