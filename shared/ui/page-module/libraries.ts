import type { Look } from '#shared/account/look';
import type {
  deleteAccountCoreModule,
  postalCodeModule,
  signupCoreModule,
} from '#shared/account/page-modules';
import type { bracketRenderModule } from '#shared/displays/bracket/page-module';
import type { screensModule } from '#shared/displays/page-module';
import type { eventsModule } from '#shared/events/page-module';
import type { minisFactionsModule } from '#shared/factions/page-module';
import type { gameModule } from '#shared/games/page-module';
import { qlmrNamespace } from '#shared/lib/qlmr';
import { isRecord } from '#shared/lib/records';
import type { shortLinkModule } from '#shared/links/page-module';
import type { organizerCopyModule } from '#shared/organizer/page-module';
import type { organizerRolesModule, permissionsModule } from '#shared/permissions/page-module';
import type { billingModule } from '#shared/tournament/entry-fees';
import type { TOURNAMENT_MODULES } from '#shared/tournament/page-modules';

type TournamentLibraries = typeof TOURNAMENT_MODULES;

/** What hosts install on the `QLMR` namespace for the page modules to use. */
interface Libraries extends TournamentLibraries {
  tournamentFormats: TournamentLibraries['tournamentFormats'] & {
    cardsBannedByRule(rule: string): readonly string[];
  };
  signupCore: typeof signupCoreModule;
  postalCode: typeof postalCodeModule;
  deleteAccountCore: typeof deleteAccountCoreModule;
  copy: typeof organizerCopyModule & { PHYSICAL_GAME_NOTICE: string };
  billing: typeof billingModule;
  organizerRoles: typeof organizerRolesModule;
  permissions: typeof permissionsModule;
  bracketRender: typeof bracketRenderModule;
  screens: typeof screensModule;
  events: typeof eventsModule;
  minisFactions: typeof minisFactionsModule;
  shortLink: typeof shortLinkModule;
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
