/*
 * Gives the libraries on the `QLMR` namespace their types and reads them by name. Apart from
 * `installedModule`, the imports are types only, so using this module loads none of the libraries'
 * code. `Libraries` maps each name to the shape of its library, partly taken from the shared
 * modules and partly written out here for members that those types don't include. `library` looks
 * a name up in that map and makes the members optional, which forces callers to handle a host that
 * lacks them.
 */
import type { Look } from '#shared/account/look';
import type {
  deleteAccountCoreModule,
  postalCodeModule,
  signupCoreModule,
} from '#shared/account/page-modules';
import type { bracketRenderModule } from '#shared/displays/bracket/page-module';
import type { RotationPhase } from '#shared/displays/draw/ad-slide';
import type { screensModule } from '#shared/displays/page-module';
import type { storeDisplaysModule } from '#shared/displays/store-displays';
import type { isEventDisplayable } from '#shared/events/event-lists';
import type { eventsModule } from '#shared/events/page-module';
import type { evidenceCoreModule } from '#shared/evidence/page-module';
import type { minisFactionsModule } from '#shared/factions/page-module';
import type { gameModule } from '#shared/games/page-module';
import { installedModule } from '#shared/lib/qlmr';
import type { shortLinkModule } from '#shared/links/page-module';
import type { hubCopyModule, organizerHubCoreModule } from '#shared/organizer/page-module';
import type { organizerRolesModule, permissionsModule } from '#shared/permissions/page-module';
import type * as platformRoles from '#shared/permissions/platform-roles';
import type { fallbackGradient } from '#shared/shops/fallback-gradient';
import type { closingSoon } from '#shared/shops/open-state';
import type { HoursRow } from '#shared/shops/opening-hours';
import type { shopsModule } from '#shared/shops/page-module';
import type { shopStatusNotice } from '#shared/shops/shop-labels';
import type { timezonesModule } from '#shared/times/page-module';
import type { billingModule } from '#shared/tournament/entry-fees';
import type {
  customFieldLimits,
  customFieldRules,
  demoBuilderModule,
  TOURNAMENT_MODULES,
} from '#shared/tournament/page-modules';

/** Turns the type of a module into one that interfaces can extend. */
type Members<Module> = { [Name in keyof Module]: Module[Name] };

/**
 * Named because an interface can't extend a `typeof` expression directly.
 */
type TournamentLibraries = typeof TOURNAMENT_MODULES;

type ModerationRules = Pick<typeof platformRoles, 'canPlatformBan' | 'assignablePlatformRoles'> & {
  /**
   * The answer is `unknown`, as a host may return something other than a boolean; callers only
   * test whether it is truthy.
   */
  canManagePlatformRole(actor: string, target: string, role: string): unknown;
  reportSourceLabel(messageSource: string, channelKind: string): string;
  chatContextModel(messages: readonly unknown[]): readonly object[];
};

/**
 * `Members` is needed here for the same reason as the alias above: `extends` accepts a named type,
 * not `typeof shopsModule`.
 */
interface ShopsLibrary extends Members<typeof shopsModule> {
  closingSoon: typeof closingSoon;
  fallbackGradient: typeof fallbackGradient;
  shopStatusNotice: typeof shopStatusNotice;
  DAY_KEYS: readonly string[];
  SHOP_REPORT_REASONS: readonly string[];
  SHOP_REPORT_DESCRIPTION_MIN: number;
  SHOP_REPORT_DESCRIPTION_MAX: number;
  SHOP_REPORT_OWNERSHIP_HELP: string;
  /**
   * The entries come back as `unknown`, so a caller has to check their shape before reading them.
   * `until` may be null, but the range from `from` to `to` is required.
   */
  expandSeries(
    rule: object,
    startsOn: string,
    until: string | null,
    zone: string,
    from: Date,
    to: Date,
  ): readonly unknown[];
  recurrenceLabel(rule: object): string;
  groupWeeklyHours(hours: object): readonly HoursRow[];
  formatTime(time: string): string;
}

/**
 * Hides the browser's global `Window` type within this module. Both ends are `unknown`, so callers
 * must check them before using them as times.
 */
interface Window {
  startsAt: unknown;
  endsAt: unknown;
}

/**
 * A union of names, so that `Record` can declare all these limits as numbers at once.
 */
type ScreensLimit =
  'SCREEN_ALLOWANCE_MAX' | 'SCREEN_MESSAGE_MAX' | 'MAX_PASSES_PER_SCREEN' | 'MAX_PASS_DAYS' | 'MAX_AD_SLIDES';

interface ScreensLibrary extends Members<typeof screensModule>, Record<ScreensLimit, number> {
  rotationPhase: RotationPhase;
  /**
   * Can return null, as can `tournamentPassWindow`, so callers need a case for having no window.
   */
  passPresetWindow(kind: string, now: number, zone: string, hours: unknown): Window | null;
  tournamentPassWindow(now: number, end: number | null): Window | null;
  tvBrandSteps(brand: string, homeScreen?: string): unknown;
  TV_SUPPORT_LABELS: Readonly<Record<string, string>>;
}

/** Length limits of feed posts, and who may do what in a feed. */
interface PostsLibrary extends Record<'POST_TITLE_MAX' | 'POST_BODY_MAX', number> {
  feedCan(viewer: object, feed: { kind: string; key: string }, action: string): unknown;
}

/**
 * The libraries that page modules may find on the `QLMR` namespace. A page module that others use declares its entry in
 * its own file (`declare module '#modules/kit/frame/libraries'`), so that this file needs no import of it.
 */
export interface Libraries extends TournamentLibraries {
  /**
   * Adds a member to an entry that is inherited from `TournamentLibraries`. An interface may only
   * redeclare an entry with a type that is compatible with the inherited one, hence the
   * intersection rather than a new shape.
   */
  tournamentFormats: TournamentLibraries['tournamentFormats'] & {
    cardsBannedByRule(rule: string): readonly string[];
  };
  tournamentCustomFields: typeof customFieldLimits & typeof customFieldRules;
  tournamentDemoBuilder: typeof demoBuilderModule;
  signupCore: typeof signupCoreModule;
  postalCode: typeof postalCodeModule;
  deleteAccountCore: typeof deleteAccountCoreModule;
  copy: typeof hubCopyModule & { PHYSICAL_GAME_NOTICE: string };
  billing: typeof billingModule;
  organizerRoles: typeof organizerRolesModule;
  /**
   * `ModerationRules` adds the members that the type of the shared module lacks, such as
   * `canManagePlatformRole`.
   */
  organizerHubCore: typeof organizerHubCoreModule & ModerationRules;
  permissions: typeof permissionsModule;
  bracketRender: typeof bracketRenderModule;
  screens: ScreensLibrary;
  storeDisplays: typeof storeDisplaysModule;
  events: typeof eventsModule & { isEventDisplayable: typeof isEventDisplayable };
  evidenceCore: typeof evidenceCoreModule;
  shops: ShopsLibrary;
  timezones: typeof timezonesModule;
  minisFactions: typeof minisFactionsModule;
  /**
   * `shortLinkModule` is a function that makes the library, so the entry is what it returns and
   * not the function itself.
   */
  shortLink: ReturnType<typeof shortLinkModule>;
  game: typeof gameModule & { glyphSvg(game: string): string };
  /**
   * Both functions take a `Look` and return nothing.
   */
  theme: Record<'set' | 'fromAccount', (look: Look) => void>;
  sample: { pillHtml(isSample: unknown): string };
  posts: PostsLibrary;
}

/** Reads a library from `QLMR` at the moment of the call. Any member may be missing, so the caller needs a fallback. */
export function library<Name extends keyof Libraries>(name: Name): Partial<Libraries[Name]> {
  // The type argument is a promise to the compiler, not a check of what the host installed.
  // Callers read members straight off the result, as in `library('copy').entryChip`, so this has
  // to return an object even if the host has no such library. `Partial` reaches one level deep: a
  // member that is present counts as complete.
  return installedModule<Libraries[Name]>(name);
}
