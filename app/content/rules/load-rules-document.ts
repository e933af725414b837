import type { RulesDocument } from '#shared/api/rules';
import type { GameType } from '#shared/games/game-types';
import { authedFetch } from '../../core/api/authed-fetch';
import { SERVER_ORIGIN } from '../../core/api/origin';
import { gamePackId } from '../games/game-packs';
import { isValidRulesDocument, parseRulesDocument, rulesDocForToday } from './rules-document';

type Failure = 'unauthorized' | 'missing' | 'error';

export type RulesLoadResult =
  | {
      status: 'ready';
      /** As it reads today. */
      doc: RulesDocument | null;
      /** With every section that it ever had or will have, to find out what became of one. */
      rawDoc: RulesDocument;
      source: 'pack' | 'server';
    }
  | { status: Failure; doc: null; rawDoc: null; source: null };

/** Where rulebooks are looked for; the pack store is one of these. */
interface RulesSources {
  readPackFile(packId: string, name: string): Promise<string | null>;
  fetchRules(gameType: GameType): Promise<Response>;
}

/** A game's rulebook from its installed pack or, when that has none, from the service. */
export async function loadRulesDocument(
  gameType: GameType,
  { readPackFile = async () => null, fetchRules = requestRules }: Partial<RulesSources> = {},
): Promise<RulesLoadResult> {
  const fromPack = await readFromPack(gameType, readPackFile).catch(() => null);
  return fromPack ?? readFromServer(gameType, fetchRules).catch(() => failed('error'));
}

async function readFromPack(
  gameType: GameType,
  readPackFile: RulesSources['readPackFile'],
): Promise<RulesLoadResult | null> {
  const packId = gamePackId(gameType);
  const doc = packId ? parseRulesDocument(await readPackFile(packId, 'rules.json')) : null;
  return doc && ready(doc, 'pack');
}

const REFUSALS: ReadonlyMap<number, Failure> = new Map([
  [401, 'unauthorized'],
  [404, 'missing'],
]);

async function readFromServer(
  gameType: GameType,
  fetchRules: RulesSources['fetchRules'],
): Promise<RulesLoadResult> {
  const response = await fetchRules(gameType);
  if (!response.ok) return failed(REFUSALS.get(response.status) ?? 'error');
  const doc: unknown = await response.json();
  return isValidRulesDocument(doc) ? ready(doc, 'server') : failed('error');
}

function requestRules(gameType: GameType): Promise<Response> {
  return authedFetch(`${SERVER_ORIGIN}/api/rules/${gameType}`);
}

function ready(rawDoc: RulesDocument, source: 'pack' | 'server'): RulesLoadResult {
  return { status: 'ready', doc: rulesDocForToday(rawDoc), rawDoc, source };
}

function failed(status: Failure): RulesLoadResult {
  return { status, doc: null, rawDoc: null, source: null };
}
