/*
 * Prepares the shared QLMR namespace for the tournament console and returns the console module
 * found there. Importing `mount-console` for its side effect is what registers that module, so the
 * import must stay although it binds no name. The other libraries are installed on the first call,
 * before the module is looked up and handed to a host that can mount it.
 */
import { deleteAccountCoreModule } from '#shared/account/page-modules';
import type { TournamentConsoleModule } from '#shared/console-ui/mount-console';
import '#shared/console-ui/mount-console';
import { bracketRenderModule } from '#shared/displays/bracket/page-module';
import { SCREEN_THEMES } from '#shared/displays/screen-choices';
import { installEventTimeHelpers } from '#shared/events/page-module';
import { minisFactionsModule } from '#shared/factions/page-module';
import { gameModule } from '#shared/games/page-module';
import { installModule, qlmrNamespace } from '#shared/lib/qlmr';
import { isRecord } from '#shared/lib/records';
import { shortLinkModule } from '#shared/links/page-module';
import { organizerCopyModule } from '#shared/organizer/page-module';
import { organizerRolesModule, permissionsModule } from '#shared/permissions/page-module';
import { installBillingConstants } from '#shared/tournament/entry-fees';
import { installTournamentModules } from '#shared/tournament/page-modules';

/**
 * Set after the installation has finished, so one that throws is tried again by the next call.
 */
let isInstalled = false;

/** Installs what the tournament console reads, and answers the module that draws it. For each host that embeds it. */
export function tournamentConsoleRuntime(): TournamentConsoleModule {
  installEventTimeHelpers();
  if (!isInstalled) installLibraries();
  isInstalled = true;
  // Looked up on each call, not kept from the first one, so the result is what the namespace holds
  // now.
  const { tournamentConsole } = qlmrNamespace();

  if (!isConsoleModule(tournamentConsole)) {
    throw new Error(
      'tournamentConsoleRuntime: the shared console module did not register QLMR.tournamentConsole.',
    );
  }
  return tournamentConsole;
}

/**
 * Runs once for each loaded copy of this code, while the event time helpers are installed on every
 * call.
 */
function installLibraries(): void {
  installTournamentModules();
  installBillingConstants(qlmrNamespace());
  installModule('organizerRoles', organizerRolesModule, { whenPresent: 'replace' });
  installModule('screens', { SCREEN_THEMES }, { whenPresent: 'merge' });
  // Other hosts may have installed these, or more of them.
  installModule('bracketRender', bracketRenderModule, { whenPresent: 'add' });
  installModule('deleteAccountCore', deleteAccountCoreModule, { whenPresent: 'add' });
  installModule('permissions', permissionsModule, { whenPresent: 'add' });
  installModule('copy', organizerCopyModule, { whenPresent: 'add' });
  installModule('shortLink', shortLinkModule, { whenPresent: 'add' });
  installModule('game', gameModule, { whenPresent: 'add' });
  installModule('minisFactions', minisFactionsModule, { whenPresent: 'add' });
}

/**
 * Checks just that there is a `mount` key, not that it is a function or what it takes.
 */
function isConsoleModule(value: unknown): value is TournamentConsoleModule {
  return isRecord(value) && 'mount' in value;
}
