/*
 * Collects the page libraries in one object and installs them on the shared namespace as soon as
 * it is imported. The fake host imports it for that effect alone, so a test that uses the fake
 * host has the libraries in place. The keys are the names that code asks for, as `term` does with
 * `library('copy')`. Where an entry spreads a module and then adds members, the later ones win if
 * names collide, and the same holds for the entries after `TOURNAMENT_MODULES`.
 */
import { shopFields } from '#modules/kit/shop-fields/shop-fields';
import { pillHtml } from '#modules/shop-page/sample-pill';
import { shopPage } from '#modules/shop-page/shop-page';
import { deleteAccountCoreModule, postalCodeModule, signupCoreModule } from '#shared/account/page-modules';
import { bracketRenderModule } from '#shared/displays/bracket/page-module';
import { screensModule } from '#shared/displays/page-module';
import { storeDisplaysModule } from '#shared/displays/store-displays';
import { isEventDisplayable } from '#shared/events/event-lists';
import { eventsModule } from '#shared/events/page-module';
import { evidenceCoreModule } from '#shared/evidence/page-module';
import { minisFactionsModule } from '#shared/factions/page-module';
import { gameModule } from '#shared/games/page-module';
import { qlmrNamespace } from '#shared/lib/qlmr';
import { shortLinkModule } from '#shared/links/page-module';
import { hubCopyModule, organizerHubCoreModule } from '#shared/organizer/page-module';
import { organizerRolesModule, permissionsModule } from '#shared/permissions/page-module';
import { fallbackGradient } from '#shared/shops/fallback-gradient';
import { closingSoon } from '#shared/shops/open-state';
import { shopsModule } from '#shared/shops/page-module';
import { shopStatusNotice } from '#shared/shops/shop-labels';
import { timezonesModule } from '#shared/times/page-module';
import { billingModule } from '#shared/tournament/entry-fees';
import {
  customFieldLimits,
  customFieldRules,
  demoBuilderModule,
  TOURNAMENT_MODULES,
} from '#shared/tournament/page-modules';

/** The libraries on `QLMR` when all hosts' scripts have run. Tests remove the ones that should be missing. */
export const LIBRARIES = {
  ...TOURNAMENT_MODULES,
  billing: billingModule,
  bracketRender: bracketRenderModule,
  copy: hubCopyModule,
  deleteAccountCore: deleteAccountCoreModule,
  events: { ...eventsModule, isEventDisplayable },
  evidenceCore: evidenceCoreModule,
  game: gameModule,
  minisFactions: minisFactionsModule,
  organizerHubCore: organizerHubCoreModule,
  organizerRoles: organizerRolesModule,
  permissions: permissionsModule,
  postalCode: postalCodeModule,
  screens: screensModule,
  shopFields,
  shopPage,
  sample: { pillHtml },
  shops: { ...shopsModule, closingSoon, fallbackGradient, shopStatusNotice },
  shortLink: shortLinkModule(),
  signupCore: signupCoreModule,
  storeDisplays: storeDisplaysModule,
  timezones: timezonesModule,
  tournamentCustomFields: { ...customFieldRules, ...customFieldLimits },
  tournamentDemoBuilder: demoBuilderModule,
};

// Copies references, one level deep. Deleting a library from the namespace leaves `LIBRARIES`
// intact, so a test can put it back from there. Changing a member inside a library changes it in
// both places. A module runs once per module registry, so importing this again doesn't restore
// what was removed.
Object.assign(qlmrNamespace(), LIBRARIES);
