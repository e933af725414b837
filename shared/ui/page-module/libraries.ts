import type { Look } from '#shared/account/look';
import type { postalCodeModule, signupCoreModule } from '#shared/account/page-modules';
import type { gameModule } from '#shared/games/page-module';
import { qlmrNamespace } from '#shared/lib/qlmr';
import { isRecord } from '#shared/lib/records';

/** What hosts install on the `QLMR` namespace for the page modules to use. */
interface Libraries {
  signupCore: typeof signupCoreModule;
  postalCode: typeof postalCodeModule;
  copy: { PHYSICAL_GAME_NOTICE: string };
  game: typeof gameModule & { glyphSvg(game: string): string };
  theme: Record<'set' | 'fromAccount', (look: Look) => void>;
}

/**
 * Looked up anew at each use, because hosts install libraries after the page modules have loaded. Each surface
 * installs as much as it has, so any part may be missing.
 */
export function library<Name extends keyof Libraries>(name: Name): Partial<Libraries[Name]> {
  const installed = qlmrNamespace()[name];
  return isRecord(installed) ? (installed as Partial<Libraries[Name]>) : {};
}
