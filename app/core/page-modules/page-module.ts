import { qlmrNamespace } from '#shared/lib/qlmr';
import { isRecord } from '#shared/lib/records';
import type { PageModules } from './register';
import './register';

/** Returns the registered page module. Read it at the time of use, because others may have replaced it on `QLMR`. */
export function pageModule<Name extends keyof PageModules>(name: Name, missing: string): PageModules[Name] {
  const registered = qlmrNamespace()[name];
  if (!isRecord(registered)) throw new Error(missing);
  return registered as unknown as PageModules[Name];
}

/** Runs `install` only once: a second time would overwrite libraries that others have replaced meanwhile. */
export function once(install: () => void): () => void {
  let isInstalled = false;
  return () => {
    if (!isInstalled) install();
    isInstalled = true;
  };
}
