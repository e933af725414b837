/*
 * Puts the modules that hub pages rely on in place before it hands out the hub, the event time
 * helpers on each call and the others once.
 */
import { screensModule } from '#shared/displays/page-module';
import { storeDisplaysModule } from '#shared/displays/store-displays';
import { installEventTimeHelpers } from '#shared/events/page-module';
import { installModule } from '#shared/lib/qlmr';
import { shopsModule } from '#shared/shops/page-module';
import { type StoreHubModule, storeHub } from '#shared/storehub-ui/mount-store-hub';

let isInstalled = false;

/** Installs what page modules find beside the store hub, and answers the hub. */
export function storeHubRuntime(): StoreHubModule {
  installEventTimeHelpers();
  if (!isInstalled) {
    installModule('screens', screensModule, { whenPresent: 'replace' });
    installModule('shops', shopsModule, { whenPresent: 'merge' });
    installModule('storeDisplays', storeDisplaysModule, { whenPresent: 'replace' });
  }
  // Set after the installs, so that if one throws, the next call tries them all again.
  isInstalled = true;
  return storeHub;
}
