/*
 * Lets staff put a tournament on the shop's TVs and release them again. The selection, mode and
 * theme live in `choice`, which the event handlers change and the drawing functions read. Putting
 * a tournament on screens first reloads the list, then asks before overriding another tournament,
 * then sends the request. Both kinds of change drop the cached answers about screens, and a
 * refusal reloads the page's data.
 */
import { changeHandler, isBusy, outcome } from '#modules/kit/frame/changes';
import type { ApiResult } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import { type Entered, pageEvents } from '#modules/kit/frame/page-events';
import { failed } from '#modules/kit/pieces/notices';
import { row } from '#modules/kit/pieces/row';
import { btn, card, chip, empty, screenStatusPill, skeleton } from '#modules/store-hub/kit/pieces';
import { can } from '#modules/store-hub/kit/rights';
import { screenThemes } from '#modules/store-hub/pages/screens/design-tables';
import { loadShopScreens } from '#modules/store-hub/shop-screens';
import { forgetShown } from '#modules/store-hub/store-cache';
import type { StoreVisit } from '#modules/store-hub/store-page';
import { refusalName } from '#shared/api/refusal';
import type { ScreenRecord } from '#shared/api/screens';
import type { ScreenTakeoverMode } from '#shared/displays/screen-choices';
import { TAKEOVER_MODES } from '#shared/displays/takeover-modes';
import { attributes, html, type Markup } from '#shared/lib/markup';
import { ownValue } from '#shared/lib/records';
import { countText, pluralWord } from '#shared/lib/texts';

/**
 * The most screens for one request. The ninth can still be ticked, but then the button is disabled
 * and a hint appears.
 */
const SCREENS_MAX = 8;
/**
 * Shared by putting and releasing: while one runs, the buttons of both are disabled, and the
 * outcome of either appears in the same spot.
 */
const PLACE = 'takeover';

/** "auto" goes first, because most shops use it. */
const MODES = [
  ...TAKEOVER_MODES.filter(({ value }) => value === 'auto'),
  ...TAKEOVER_MODES.filter(({ value }) => value !== 'auto'),
];

/**
 * What the user has picked, kept per visit and not per tournament. `selected` holds ids instead of
 * records, so that it still fits after the list has been replaced by a newer one.
 */
const choice = kept((_: StoreVisit) => ({
  /** Null until loaded. */
  screens: null as readonly ScreenRecord[] | null,
  hasFailed: false,
  selected: new Set<string>(),
  mode: 'auto' as ScreenTakeoverMode,
  /** Whether all screens use `theme` instead of their own. */
  hasOneTheme: false,
  theme: screenThemes()[0]?.id ?? '',
}));

/** Error texts by status, or by status and error name. */
const REFUSALS: Readonly<Record<string, string>> = {
  '403': "Only the tournament's organizers can put it on screens.",
  '409 host_shop_required': 'This tournament must be approved for your shop first.',
  '409 tournament_ended': 'This tournament has ended.',
  '404 screen_not_found': 'One of those screens is no longer available. Refresh and try again.',
  '404': 'That tournament or takeover was not found.',
};

/**
 * Looks for the status with the error name first, then for the status alone. A 404 with an
 * unlisted name gets the general 404 text; a 409 with an unlisted name has no such entry and ends
 * at the last text.
 */
function takeoverErrorText({ status, data }: ApiResult): string {
  const reason = `${status} ${refusalName(data)}`;
  return (
    ownValue(REFUSALS, reason) ?? ownValue(REFUSALS, `${status}`) ?? 'Something went wrong. Please try again.'
  );
}

export async function loadScreens(visit: StoreVisit): Promise<void> {
  if (!can(visit.viewerCan, 'screens.manage')) return;
  const found = await loadShopScreens(visit);
  // Undefined leaves everything as it was. Any other empty result counts as a failure.
  if (found === undefined) return;
  const own = choice(visit);
  own.hasFailed = !found;
  if (!found) return;
  own.screens = found.screens;
  // Drops ids that are gone from the list or no longer allow takeovers. It must follow the
  // assignment of `screens`, because `selectedScreens` reads the new list.
  own.selected = new Set(selectedScreens(visit).map(({ id }) => id));
}

/**
 * Checks the ids against the current list, so the result is empty before loading and leaves out
 * screens that can't be used, even if their id is still selected.
 */
function selectedScreens(visit: StoreVisit): ScreenRecord[] {
  const { screens, selected } = choice(visit);
  return (screens ?? []).filter((screen) => selected.has(screen.id) && !problemOf(screen));
}

/** The reason why a screen can't be used, or null. */
function problemOf({ takeoverAllowed }: ScreenRecord): string | null {
  return takeoverAllowed ? null : 'Takeovers are off for this screen';
}

/** Sends a change of what TVs show, and drops all cached answers about them. */
async function changeScreens(
  visit: StoreVisit,
  ...request: Parameters<StoreVisit['api']>
): Promise<ApiResult> {
  const answer = await visit.api(...request);
  // Done after the answer, so that nothing cached while the request was running survives. It also
  // happens after a refusal.
  forgetShown(visit);
  return answer;
}

function takeoverPath(tournamentId: string): string {
  return `/tournament/tournaments/${encodeURIComponent(tournamentId)}/screens`;
}

/** After a refusal the data is usually outdated: reload it. */
function refused(_: ApiResult, visit: StoreVisit): false {
  // Not awaited: the refusal is handled without waiting for the new data.
  void visit.refresh();
  return false;
}

interface InTournament {
  tournament: string;
}

const releaseScreen = changeHandler<InTournament & { sid: string }, StoreVisit>({
  place: PLACE,
  send: ({ tournament, sid }, visit) =>
    changeScreens(visit, 'DELETE', `${takeoverPath(tournament)}/${encodeURIComponent(sid)}`),
  // The status is tested before the error name, so each 404 gets this text here and never the 404
  // texts in `REFUSALS`.
  failure: (answer) =>
    answer.status === 404 ? 'That screen was not showing this tournament.' : takeoverErrorText(answer),
  refused,
  done: () => 'Screen released. It is back on its schedule.',
});

const putOnScreens = changeHandler<InTournament, StoreVisit>({
  place: PLACE,
  // Needs a confirmation only for screens that show a different tournament; those showing this one
  // are simply updated. For "Window" and a screen without a name it asks "Override Window, Screen?
  // They are showing another tournament."
  ask({ tournament }, visit) {
    const taken = selectedScreens(visit).filter(
      ({ takeover }) => takeover && takeover.tournamentId !== tournament,
    );
    if (taken.length === 0) return null;
    const names = taken.map(({ name }) => name || 'Screen').join(', ');
    const they = pluralWord(taken.length, 'It is', 'They are');
    return {
      message: `Override ${names}? ${they} showing another tournament.`,
      yes: 'Override',
    };
  },
  send({ tournament }, visit) {
    const { mode, hasOneTheme, theme } = choice(visit);
    const screenIds = selectedScreens(visit).map(({ id }) => id);
    // The reload before this step can empty the selection. The returned text is then shown as an
    // error and no request is made.
    if (screenIds.length === 0) return 'The screens that you picked take no tournaments any more.';
    // `theme` is sent only if one was picked for all screens; spreading `false` adds no key.
    return changeScreens(visit, 'POST', takeoverPath(tournament), {
      screenIds,
      mode,
      ...(hasOneTheme && { theme }),
    });
  },
  failure: takeoverErrorText,
  refused,
  done(_, visit) {
    const { length } = selectedScreens(visit);
    visit.toast('ok', 'Tournament put on screens.');
    return `Now showing on ${countText(length, 'screen')}.`;
  },
});

export const screenEvents = pageEvents<StoreVisit>()({
  actions: {
    'retry-screens'(_, visit) {
      // Clearing both fields makes the card draw its skeleton instead of the old error while the
      // list is loading.
      Object.assign(choice(visit), { screens: null, hasFailed: false });
      return loadScreens(visit);
    },
    mode({ mode }: { mode: ScreenTakeoverMode }, visit) {
      choice(visit).mode = mode;
    },
    style({ style }: { style: 'each' | 'pick' }, visit) {
      // The picked theme is kept when going back to "each", so it is still selected if the user
      // returns to "pick".
      choice(visit).hasOneTheme = style === 'pick';
    },
    theme({ theme }: { theme: string }, visit) {
      choice(visit).theme = theme;
    },
    // The reload has to finish first, since `putOnScreens` takes both its question and its list of
    // ids from the state that it updates.
    async put(given: InTournament, visit, control) {
      // Another tournament may have taken over a screen since the list was loaded, which the user has to confirm.
      await loadScreens(visit);
      return putOnScreens(given, visit, control);
    },
    release: releaseScreen,
  },
  changes: {
    screen({ sid, checked }: Entered & { sid: string; field: 'screen' }, visit) {
      const { selected } = choice(visit);
      if (checked) selected.add(sid);
      else selected.delete(sid);
    },
  },
});

/** Shows a tournament on the shop's TVs instead of their schedule. */
export function screensCard(visit: StoreVisit, tournament: string): Markup | false {
  // Without the right to manage screens there is no card at all, matching `loadScreens`, which
  // then loads nothing.
  return (
    can(visit.viewerCan, 'screens.manage') &&
    card(html`<div class="qlmr-sh-takeover">${drawChoice(visit, tournament)}</div>`, {
      title: 'On your screens',
      sub: 'Show this tournament on the TVs in your shop.',
      key: 'screens',
    })
  );
}

/**
 * The failure is tested before the missing list: after a first load that failed, `screens` is
 * still null and would show a skeleton forever. Each branch includes `said`, so the outcome of the
 * last change isn't lost when the list is reloaded or turns out empty.
 */
function drawChoice(visit: StoreVisit, tournament: string): Markup {
  const { screens, hasFailed, mode, hasOneTheme, theme } = choice(visit);
  const said = outcome(visit, PLACE);
  if (hasFailed) {
    return html`${failed("We couldn't load your screens.", screenEvents.action('retry-screens'), 'Try Again')} ${said}`;
  }
  if (!screens) return html`${skeleton(3)} ${said}`;
  if (screens.length === 0) {
    const advice = 'No screen is paired yet. Pair a TV on the Screens page to put tournaments on it.';
    return html`${empty(advice)} ${said}`;
  }
  // Counts only screens that can be used, the same set that would be sent, so the button and the
  // request agree.
  const { length } = selectedScreens(visit);
  const isTooMany = length > SCREENS_MAX;
  return html`
    <div>${screens.map((screen) => drawScreen(visit, screen, tournament))}</div>
    ${chips(
      'Show',
      MODES.map(({ value, label }) =>
        chip(label, value === mode, { on: screenEvents.action('mode', { mode: value }) }),
      ),
    )}
    ${chips('Display style', [
      chip("Use each screen's theme", !hasOneTheme, { on: screenEvents.action('style', { style: 'each' }) }),
      chip('Pick one', hasOneTheme, { on: screenEvents.action('style', { style: 'pick' }) }),
    ])}
    ${
      hasOneTheme &&
      chips(
        'Theme',
        screenThemes().map(({ id, name }) =>
          chip(name || id, id === theme, { on: screenEvents.action('theme', { theme: id }) }),
        ),
      )
    }
    ${said}
    <div class="qlmr-sh-takeover__end">
      ${btn('Put on Screens', {
        kind: 'primary',
        disabled: length === 0 || isTooMany || isBusy(visit, PLACE),
        on: screenEvents.action('put', { tournament }),
      })}
      ${isTooMany && html`<span role="status">Pick up to ${SCREENS_MAX} screens.</span>`}
      <span class="qlmr-sh-mut">Screens return to their schedule automatically when the tournament ends.</span>
    </div>`;
}

/**
 * The label names the group for screen readers and is also its `data-key`, so rewording it changes
 * the key too.
 */
function chips(label: string, all: readonly Markup[]): Markup {
  return html`
    <div class="qlmr-sh-takeover__chips" role="group" aria-label="${label}" data-key="${label}">
      <span class="qlmr-sh-takeover__label">${label}</span>
      ${all}
    </div>`;
}

function drawScreen(visit: StoreVisit, screen: ScreenRecord, tournament: string): Markup {
  const { id, name, takeover } = screen;
  // A screen with a problem is drawn unticked and disabled, even if its id is still in the
  // selection, and the problem takes the place of what it shows.
  const problem = problemOf(screen);
  const box = attributes({
    'aria-label': `Select ${name || 'screen'}`,
    checked: !problem && choice(visit).selected.has(id),
    disabled: problem !== null,
  });
  const release = btn('Release', {
    small: true,
    disabled: isBusy(visit, PLACE),
    on: screenEvents.action('release', { tournament, sid: id }),
  });
  // "Release" is offered only on screens that show this very tournament; one that shows another
  // tournament, or its schedule, gets no button.
  return row({
    key: id,
    icon: html`<input type="checkbox"${box}${screenEvents.change('screen', { sid: id, field: 'screen' })}>`,
    title: name || 'Screen',
    meta: problem ?? shownText(screen, tournament),
    right: screenStatusPill(screen),
    action: takeover?.tournamentId === tournament && release,
  });
}

/**
 * Says what the TV shows now, seen from this tournament. A mode that isn't in `MODES` is labelled
 * "Auto".
 */
function shownText({ takeover }: ScreenRecord, tournament: string): string {
  if (!takeover) return 'Its schedule';
  if (takeover.tournamentId !== tournament) return 'Another tournament';
  return `This tournament · ${MODES.find(({ value }) => value === takeover.mode)?.label ?? 'Auto'}`;
}
