import { screensModule } from '#shared/displays/page-module';
import { installEventTimeHelpers } from '#shared/events/page-module';
import { installModule } from '#shared/lib/qlmr';
import { shopStatusNotice } from '#shared/shops/shop-labels';
import { tournamentConsoleRuntime } from './console-runtime';
import { organizerHubRuntime } from './hub-runtime';
import { pageModule } from './page-module';

let isInstalled = false;

/** Installs what the store hub and all that it embeds read, and answers the hub. */
export function storeHubRuntime() {
  organizerHubRuntime();
  tournamentConsoleRuntime();
  installEventTimeHelpers();
  if (!isInstalled) {
    installModule('screens', screensModule, 'replace');
    installModule('shops', { shopStatusNotice }, 'merge');
  }
  isInstalled = true;
  return pageModule(
    'storeHub',
    'storeHubRuntime: the shared store hub module did not register QLMR.storeHub',
  );
}
