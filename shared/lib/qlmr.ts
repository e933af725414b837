import { isRecord, type UnknownRecord } from './records';

/** The page's global record of page modules and of the libraries that they read. */
export function qlmrNamespace(): UnknownRecord {
  const scope = globalThis as { QLMR?: unknown };
  if (!isRecord(scope.QLMR)) scope.QLMR = {};
  return scope.QLMR as UnknownRecord;
}

export interface InstallOptions {
  /**
   * What happens when another host installed the entry before: "keep" leaves it alone, "merge" lays the new
   * members over those that are there.
   */
  whenPresent: 'keep' | 'merge';
}

export function installModule(name: string, module: object, { whenPresent }: InstallOptions): void {
  const namespace = qlmrNamespace();
  const present = namespace[name];
  if (!isRecord(present)) {
    namespace[name] = { ...module };
  } else if (whenPresent === 'merge') {
    Object.assign(present, module);
  }
}
