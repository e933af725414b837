import { isRecord, recordOf, type UnknownRecord } from './records';

/** The global `QLMR` object, on which page modules and their libraries are installed. */
export function qlmrNamespace(): UnknownRecord {
  const scope = globalThis as { QLMR?: unknown };
  if (!isRecord(scope.QLMR)) scope.QLMR = {};
  return scope.QLMR as UnknownRecord;
}

/**
 * Reads an entry of `QLMR`. Call it at each use: hosts install their modules at any time, and may replace ours by
 * theirs. Any member may be missing.
 */
export function installedModule<Module extends object>(name: string): Partial<Module> {
  return recordOf(qlmrNamespace()[name] as Module | undefined);
}

/**
 * What to do if another host has already installed the entry: "keep" it, "add" only the members that it lacks, "merge"
 * the new members over the existing ones, or "replace" it.
 */
type WhenPresent = 'keep' | 'add' | 'merge' | 'replace';

/** Installs a new object each time, because the existing one may be frozen. */
export function installModule(name: string, module: object, whenPresent: WhenPresent): void {
  const namespace = qlmrNamespace();
  const present = namespace[name];
  if (whenPresent === 'keep' && present != null) return;
  const members = isRecord(present) ? present : {};
  if (whenPresent === 'add') namespace[name] = { ...module, ...members };
  else if (whenPresent === 'merge') namespace[name] = { ...members, ...module };
  else namespace[name] = { ...module };
}
