/*
 * Prepares the QLMR namespace for the organizers' hub and returns the hub's module. The libraries
 * are written once, but the module is read at every call, so a replacement registered later is
 * returned. The House console's runtime calls this first and so builds on the same libraries.
 */
import { deleteAccountCoreModule } from '#shared/account/page-modules';
import { eventsModule } from '#shared/events/page-module';
import { evidenceCoreModule } from '#shared/evidence/page-module';
import { installModule, qlmrNamespace } from '#shared/lib/qlmr';
import { hubCopyModule, organizerHubCoreModule } from '#shared/organizer/page-module';
import { permissionsModule } from '#shared/permissions/page-module';
import { shopsModule } from '#shared/shops/page-module';
import { timezonesModule } from '#shared/times/page-module';
import { installBillingConstants } from '#shared/tournament/entry-fees';
import { customFieldRules, demoBuilderModule, formatPresets } from '#shared/tournament/page-modules';
import { once, pageModule } from './page-module';
import { shopPageRuntime } from './shop-page-runtime';

/**
 * If a step throws, once() doesn't count the installation as done, and the next call repeats it
 * from the start, including the modules that are replaced.
 */
const installLibraries = once(() => {
  installBillingConstants(qlmrNamespace());
  installModule('deleteAccountCore', deleteAccountCoreModule, 'keep');
  installModule('organizerHubCore', organizerHubCoreModule, 'replace');
  installModule('tournamentDemoBuilder', demoBuilderModule, 'merge');
  installModule('tournamentCustomFields', customFieldRules, 'merge');
  installModule('tournamentFormats', formatPresets, 'merge');
  installModule('evidenceCore', evidenceCoreModule, 'replace');
  // Merging keeps members that others have put on the module: `{ theirs: 'shops' }` still has
  // `theirs` afterwards and also gets `closingSoon`.
  installModule('shops', shopsModule, 'merge');
  installModule('permissions', permissionsModule, 'replace');
  installModule('events', eventsModule, 'merge');
  installModule('timezones', timezonesModule, 'merge');
  installModule('copy', hubCopyModule, 'merge');
  // Belongs to the guarded steps, so later calls for the hub don't run the shop page's
  // installation again.
  shopPageRuntime();
});

/**
 * Installs the libraries of the organizers' hub and returns its module. Every host that embeds the hub calls this
 * first.
 */
export function organizerHubRuntime() {
  installLibraries();
  return pageModule(
    'organizerHub',
    'organizerHubRuntime: @qlmr/shared/organizer-ui/hub did not register window.QLMR.organizerHub',
  );
}
