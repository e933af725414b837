import { signup } from '#shared/account-ui/signup/signup';
import { tournamentConsole } from '#shared/console-ui/mount-console';
import { bracketRenderModule } from '#shared/displays/bracket/page-module';
import { storeDisplaysModule } from '#shared/displays/store-displays';
import { houseAdmin } from '#shared/house-ui/mount-house-admin';
import { organizerHub } from '#shared/hub-ui/mount-hub';
import { qlmrNamespace } from '#shared/lib/qlmr';
import { recordOf } from '#shared/lib/records';
import { shopPage } from '#shared/shops-ui/shop-page/shop-page';
import { storeHub } from '#shared/storehub-ui/mount-store-hub';
import { OWN_PAGES } from '#shared/storehub-ui/pages/page-table';
import { storeHubFonts } from '#shared/storehub-ui/store-hub-fonts';
import { imageCropper } from '#shared/ui/image-cropper/image-cropper';
import { shopFields } from '#shared/ui/shop-fields/shop-fields';

const namespace = qlmrNamespace();

/** All that the page brings by itself, in the order in which other surfaces have it. */
const PAGE_MODULES = {
  signup,
  shopPage,
  storeHub,
  storeHubPages: Object.assign(recordOf(namespace.storeHubPages), OWN_PAGES),
  bracketRender: bracketRenderModule,
  tournamentConsole,
  organizerHub,
  shopFields,
  imageCropper,
  storeDisplays: storeDisplaysModule,
  storeHubFonts,
  houseAdmin,
};
export type PageModules = typeof PAGE_MODULES;

Object.assign(namespace, PAGE_MODULES);
