/*
 * Collects the client's page modules in one table and writes them to the QLMR namespace as soon as
 * it is imported. pageModule() relies on that side effect to find a module by name, and on the
 * type of the table to return it correctly typed.
 */
import { houseAdmin } from '#modules/house-console/mount-house-admin';
import { imageCropper } from '#modules/kit/image-cropper/image-cropper';
import { shopFields } from '#modules/kit/shop-fields/shop-fields';
import { organizerHub } from '#modules/organizer-hub/mount-hub';
import { shopPage } from '#modules/shop-page/shop-page';
import { signup } from '#modules/sign-up/signup';
import { storeHub } from '#modules/store-hub/mount-store-hub';
import { OWN_PAGES } from '#modules/store-hub/pages/page-table';
import { storeHubFonts } from '#modules/store-hub/store-hub-fonts';
import { tournamentConsole } from '#modules/tournament-console/mount-console';
import { bracketRenderModule } from '#shared/displays/bracket/page-module';
import { storeDisplaysModule } from '#shared/displays/store-displays';
import { qlmrNamespace } from '#shared/lib/qlmr';
import { recordOf } from '#shared/lib/records';

const namespace = qlmrNamespace();

/** The page modules of the client, registered in the same order as in other hosts. */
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
/**
 * Derived from the table, so a new entry there is at once a valid name for pageModule().
 */
export type PageModules = typeof PAGE_MODULES;

// Replaces entries of the same name. Only `storeHubPages` builds on what the namespace held
// before, with the client's own pages winning for equal names.
Object.assign(namespace, PAGE_MODULES);
