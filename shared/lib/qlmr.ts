import { isRecord, type UnknownRecord } from './records';

/** The page's global record of page modules and of the libraries that they read. */
export function qlmrNamespace(): UnknownRecord {
  const scope = globalThis as { QLMR?: unknown };
  if (!isRecord(scope.QLMR)) scope.QLMR = {};
  return scope.QLMR as UnknownRecord;
}

/**
 * What happens when another host installed the entry before: "keep" leaves it as it is, "add" fills in only the
 * members that it lacks, "merge" lays the new members over those that are there, "replace" leaves none of them.
 */
type WhenPresent = 'keep' | 'add' | 'merge' | 'replace';

/** Never writes into what is there, which may be frozen. */
export function installModule(name: string, module: object, whenPresent: WhenPresent): void {
  const namespace = qlmrNamespace();
  const present = namespace[name];
  if (whenPresent === 'keep' && present != null) return;
  const members = isRecord(present) ? present : {};
  if (whenPresent === 'add') namespace[name] = { ...module, ...members };
  else if (whenPresent === 'merge') namespace[name] = { ...members, ...module };
  else namespace[name] = { ...module };
}
