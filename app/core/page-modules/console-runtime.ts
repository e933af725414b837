/*
 * Prepares the QLMR namespace for the tournament console and returns the console's module. The
 * libraries are written at the first call only, while the event time helpers are installed at
 * every call. The module is looked up last and each time anew, and a missing one throws the
 * message given here.
 */
import { deleteAccountCoreModule } from '#shared/account/page-modules';
import { SCREEN_THEMES } from '#shared/displays/screen-choices';
import { installEventTimeHelpers } from '#shared/events/page-module';
import { minisFactionsModule } from '#shared/factions/page-module';
import { gameModule } from '#shared/games/page-module';
import { installModule, qlmrNamespace } from '#shared/lib/qlmr';
import { shortLinkModule } from '#shared/links/page-module';
import { organizerCopyModule } from '#shared/organizer/page-module';
import { organizerRolesModule, permissionRules } from '#shared/permissions/page-module';
import { installBillingConstants } from '#shared/tournament/entry-fees';
import {
  customFieldLimits,
  demoBuilderModule,
  installTournamentModules,
} from '#shared/tournament/page-modules';
import { STAND_IN_ORIGIN } from '../api/origin';
import { once, pageModule } from './page-module';

/**
 * The flag in once() is set after the last step, so if a step throws, the next call runs all of
 * them again.
 */
const installLibraries = once(() => {
  installBillingConstants(qlmrNamespace());
  installModule('deleteAccountCore', deleteAccountCoreModule, 'keep');
  installTournamentModules();
  installModule('organizerRoles', organizerRolesModule, 'replace');
  // The constant is wrapped in an object so that it becomes a member of `screens` under its own
  // name.
  installModule('screens', { SCREEN_THEMES }, 'merge');
  installModule('tournamentCustomFields', customFieldLimits, 'merge');
  installModule('tournamentDemoBuilder', demoBuilderModule, 'keep');
  // The hub's runtime installs other objects under `permissions` and `copy`, and with other modes:
  // "replace" and "merge" instead of "keep". Check both runtimes before changing a name or mode
  // here.
  installModule('permissions', permissionRules, 'keep');
  installModule('copy', organizerCopyModule, 'keep');
  installModule('shortLink', shortLinkModule(STAND_IN_ORIGIN), 'keep');
  installModule('game', gameModule, 'keep');
  installModule('minisFactions', minisFactionsModule, 'keep');
});

/**
 * Installs the libraries of the tournament console and returns its module. Every host that embeds the console calls
 * this first.
 */
export function tournamentConsoleRuntime() {
  installEventTimeHelpers();
  installLibraries();
  return pageModule(
    'tournamentConsole',
    'tournamentConsoleRuntime: the shared console module did not register QLMR.tournamentConsole.',
  );
}
