import { screensModule } from '#shared/displays/page-module';
import { installEventTimeHelpers } from '#shared/events/page-module';
import { installModule } from '#shared/lib/qlmr';
import { shopStatusNotice } from '#shared/shops/shop-labels';
import { tournamentConsoleRuntime } from './console-runtime';
import { organizerHubRuntime } from './hub-runtime';
import { once, pageModule } from './page-module';

const installLibraries = once(() => {
  installModule('screens', screensModule, 'replace');
  installModule('shops', { shopStatusNotice }, 'merge');
});

/** Installs the libraries of the store hub and of the modules that it embeds, and returns the hub. */
export function storeHubRuntime() {
  organizerHubRuntime();
  tournamentConsoleRuntime();
  installEventTimeHelpers();
  installLibraries();
  return pageModule(
    'storeHub',
    'storeHubRuntime: the shared store hub module did not register QLMR.storeHub',
  );
}
