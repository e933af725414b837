/*
 * Prepares the shared QLMR namespace for the hub and returns the hub module registered there. The
 * bare import of mount-hub registers it; the type import beside it vanishes when compiled and
 * wouldn't run the module. The first call installs the libraries, and later calls only look up the
 * hub again.
 */
import { deleteAccountCoreModule } from '#shared/account/page-modules';
import { eventsModule } from '#shared/events/page-module';
import { evidenceCoreModule } from '#shared/evidence/page-module';
import type { OrganizerHubModule } from '#shared/hub-ui/mount-hub';
import '#shared/hub-ui/mount-hub';
import { installModule, qlmrNamespace } from '#shared/lib/qlmr';
import { isRecord } from '#shared/lib/records';
import { organizerCopyModule, organizerHubCoreModule } from '#shared/organizer/page-module';
import { permissionsModule } from '#shared/permissions/page-module';
import { shopsModule } from '#shared/shops/page-module';
import { timezonesModule } from '#shared/times/page-module';
import { installBillingConstants } from '#shared/tournament/entry-fees';
import { installTournamentModules } from '#shared/tournament/page-modules';
import { shopPageRuntime } from '../shops/shop-page-runtime';

let isInstalled = false;

/** Installs what the organizers' hub and its neighbours read, and answers the hub. For each host that embeds it. */
export function organizerHubRuntime(): OrganizerHubModule {
  if (!isInstalled) installLibraries();
  // Set after the installation, so if that throws, the next call tries again.
  isInstalled = true;
  const { organizerHub } = qlmrNamespace();
  if (!isHubModule(organizerHub)) {
    throw new Error('organizerHubRuntime: #shared/hub-ui/mount-hub did not register QLMR.organizerHub');
  }
  return organizerHub;
}

/**
 * The whenPresent option names, per module, how to treat an entry that the namespace already has.
 * Shared entries such as shops and events are merged, while permissions and evidenceCore are
 * replaced.
 */
function installLibraries(): void {
  installTournamentModules();
  installBillingConstants(qlmrNamespace());
  installModule('deleteAccountCore', deleteAccountCoreModule, { whenPresent: 'add' });
  installModule('organizerHubCore', organizerHubCoreModule, { whenPresent: 'replace' });
  installModule('permissions', permissionsModule, { whenPresent: 'replace' });
  installModule('evidenceCore', evidenceCoreModule, { whenPresent: 'replace' });
  installModule('shops', shopsModule, { whenPresent: 'merge' });
  installModule('events', eventsModule, { whenPresent: 'merge' });
  installModule('timezones', timezonesModule, { whenPresent: 'merge' });
  installModule('copy', organizerCopyModule, { whenPresent: 'merge' });
  // Called for its effect; the result isn't used.
  shopPageRuntime();
}

/**
 * isRecord comes first because the in operator throws on primitives. An absent entry is therefore
 * answered with false, and the caller throws its own error.
 */
function isHubModule(value: unknown): value is OrganizerHubModule {
  return isRecord(value) && 'mountSection' in value;
}
