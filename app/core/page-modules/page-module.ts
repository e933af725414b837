import { qlmrNamespace } from '#shared/lib/qlmr';
import { isRecord } from '#shared/lib/records';
import type { PageModules } from './register';
import './register';

/** A page module as it is registered now: others may have replaced it. */
export function pageModule<Name extends keyof PageModules>(name: Name, missing: string): PageModules[Name] {
  const registered = qlmrNamespace()[name];
  if (!isRecord(registered)) throw new Error(missing);
  return registered as unknown as PageModules[Name];
}

/** Installs libraries once in the life of the page, so that what others replace later stays replaced. */
export function once(install: () => void): () => void {
  let isInstalled = false;
  return () => {
    if (!isInstalled) install();
    isInstalled = true;
  };
}
