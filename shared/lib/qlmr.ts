import { isRecord, type UnknownRecord } from './records';

/** The page's global record of page modules and of the libraries that they read. */
export function qlmrNamespace(): UnknownRecord {
  const scope = globalThis as { QLMR?: unknown };
  if (!isRecord(scope.QLMR)) scope.QLMR = {};
  return scope.QLMR as UnknownRecord;
}

export interface InstallOptions {
  /**
   * What happens when another host installed the entry before: "add" fills in only the members that it lacks, "merge"
   * lays the new members over those that are there, "replace" leaves none of them.
   */
  whenPresent: 'add' | 'merge' | 'replace';
}

export function installModule(name: string, module: object, { whenPresent }: InstallOptions): void {
  const namespace = qlmrNamespace();
  const present = namespace[name];
  if (!isRecord(present) || whenPresent === 'replace') namespace[name] = { ...module };
  else if (whenPresent === 'merge') Object.assign(present, module);
  else Object.assign(present, { ...module, ...present });
}
