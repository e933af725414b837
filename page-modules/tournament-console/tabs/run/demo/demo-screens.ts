/*
 * Lets the organizer pick screens of the demo's shop, choose what they show, and put the demo on
 * them or release them. One kept state per desk holds the loaded screens, the selection, the mode
 * and the theme; events change it and the picker draws from it. Choices stay local until "Put on
 * screens" sends them together. Putting and releasing are demo changes, and both reload the
 * tournament and the screens afterwards, because the rows are drawn from the takeover that each
 * screen reports.
 */
import { isBusy } from '#modules/kit/frame/changes';
import { listBroughtBy } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import { library } from '#modules/kit/frame/libraries';
import { type Entered, pageEvents } from '#modules/kit/frame/page-events';
import { button } from '#modules/kit/pieces/button';
import { empty, failed, loading } from '#modules/kit/pieces/notices';
import { row } from '#modules/kit/pieces/row';
import { segmented } from '#modules/kit/pieces/segmented';
import type { Desk } from '#modules/tournament-console/desk/desk';
import { refusalName } from '#shared/api/refusal';
import { DemoScreen } from '#shared/api/tournament-calls';
import type { ScreenTakeoverMode } from '#shared/displays/screen-choices';
import { TAKEOVER_MODES } from '#shared/displays/takeover-modes';
import { attributes, html, type Markup } from '#shared/lib/markup';
import { recordsIn } from '#shared/lib/records';
import { countText, textOf } from '#shared/lib/texts';
import { DEMO, demoChange, demoFailure } from './demo-changes';

const SCREENS_MAX = 8;
/**
 * Only the choices offered here are narrowed; labels for running takeovers are looked up in the
 * full list.
 */
const MODES = TAKEOVER_MODES.filter(({ value }) => value !== 'break' && value !== 'auto');

interface DemoScreens {
  /** Null until loaded. */
  screens: DemoScreen[] | null;
  /**
   * Once set, loading no longer starts by itself; the retry button clears it.
   */
  hasFailed: boolean;
  isLoading: boolean;
  /**
   * Ids stay in here when a screen goes offline or disallows takeovers, so read the selection
   * through chosenScreens, which leaves such screens out.
   */
  chosen: Set<string>;
  mode: ScreenTakeoverMode;
  /** "" keeps each screen's own theme. */
  theme: string;
  /** Ids of the screens that show the demo since this page was opened. */
  shown: Set<string>;
}

const demoScreens = kept(
  (): DemoScreens => ({
    screens: null,
    hasFailed: false,
    isLoading: false,
    chosen: new Set(),
    mode: 'pairings',
    theme: '',
    shown: new Set(),
  }),
);

/** Loads the screens, unless they are loaded or the last attempt failed. */
export async function prepareDemoScreens(desk: Desk): Promise<void> {
  const { screens, hasFailed, isLoading } = demoScreens(desk);
  // May be called repeatedly: a loaded list, a failure or a request under way each prevent another
  // request.
  if (!screens && !hasFailed && !isLoading) await loadDemoScreens(desk);
}

async function loadDemoScreens(desk: Desk): Promise<void> {
  const shop = desk.tournament.demo?.shopId;
  // A demo without a shop has no screens to ask for, and its card leaves out the picker as well.
  if (!shop) return;
  const path = `/tournament/demo/shops/${encodeURIComponent(shop)}/screens`;
  const state = demoScreens(desk);
  // Has to be set before the await, or a second call in the meantime would send the same request
  // again.
  state.isLoading = true;
  const answer = await desk.frame.ask(desk.console.host.api('GET', path), 'demo screens');
  if (!answer) return;
  state.isLoading = false;
  const found = listBroughtBy(answer, 'screens', DemoScreen);
  // An answer without a usable list keeps the screens loaded earlier and only marks the failure.
  if (found) state.screens = found;
  state.hasFailed = !found;
}

/** The reason why a screen can't show the demo, or null. */
function problemOf({ takeoverAllowed, online }: DemoScreen): string | null {
  // Checked before the connection, so a screen that is offline and disallows takeovers gives the
  // lasting reason.
  if (!takeoverAllowed) return 'Takeovers are off for this screen';
  return online ? null : 'Offline';
}

function chosenScreens(desk: Desk): string[] {
  const { screens, chosen } = demoScreens(desk);
  return (screens ?? []).filter((screen) => chosen.has(screen.id) && !problemOf(screen)).map(({ id }) => id);
}

/**
 * Calls the loader directly, since prepareDemoScreens would skip a list that is already loaded and
 * leave old takeovers in the rows.
 */
const loadWithScreens = (desk: Desk) => Promise.all([desk.refresh(), loadDemoScreens(desk)]);

const putOnScreens = demoChange<{ screenIds: readonly string[] }>({
  send({ screenIds }, desk) {
    const { mode, theme } = demoScreens(desk);
    // Without a chosen theme the key is left out of the request entirely.
    return desk.api('POST', '/screens', { screenIds, mode, ...(theme && { theme }) });
  },
  done(_, desk, { screenIds }) {
    // Uses the ids that were sent, not the current selection, which may have changed while the
    // request was running.
    for (const id of screenIds) demoScreens(desk).shown.add(id);
    return `Now showing on ${countText(screenIds.length, 'screen')}.`;
  },
  reloads: loadWithScreens,
});

export const demoScreenEvents = pageEvents<Desk>()({
  actions: {
    'demo-screens-retry'(_, desk) {
      demoScreens(desk).hasFailed = false;
      return loadDemoScreens(desk);
    },
    'demo-mode'({ mode }: { mode: ScreenTakeoverMode }, desk) {
      demoScreens(desk).mode = mode;
    },
    'demo-theme'({ theme }: { theme: string }, desk) {
      demoScreens(desk).theme = theme;
    },
    'demo-put': (_, desk) => putOnScreens({ screenIds: chosenScreens(desk) }, desk),
    'demo-release': demoChange<{ sid: string }>({
      send: ({ sid }, desk) => desk.api('DELETE', `/screens/${encodeURIComponent(sid)}`),
      // The shared text for this refusal speaks of a screen that is gone. When releasing, the same
      // answer gets its own words; all other failures keep the shared ones.
      failure: (answer) =>
        answer.status === 404 && refusalName(answer.data) === 'screen_not_found'
          ? "That screen is showing another event, so this demo can't release it."
          : demoFailure(answer),
      done(_, desk, { sid }) {
        demoScreens(desk).shown.delete(sid);
        return 'Screen released. It is back on its schedule.';
      },
      reloads: loadWithScreens,
    }),
  },
  changes: {
    demoScreen({ sid, checked }: Entered & { sid: string }, desk) {
      const { chosen } = demoScreens(desk);
      if (checked) chosen.add(sid);
      else chosen.delete(sid);
    },
  },
});

/** Selects TVs of the demo's shop and what they show. */
export function demoScreenPicker(desk: Desk): Markup {
  const { screens, hasFailed, mode, theme } = demoScreens(desk);
  // Comes before the check for screens, because a failed reload can leave an older list in place.
  if (hasFailed) {
    return failed("We couldn't load the shop's screens.", demoScreenEvents.action('demo-screens-retry'));
  }
  if (!screens) return loading('Loading screens…');
  if (screens.length === 0) return empty('This shop has no paired screens.');
  // Counts only screens that can be used: nine ticked screens of which one went offline make 8,
  // which is still within the limit.
  const { length } = chosenScreens(desk);
  // Themes come from the host. One without an id could not be sent and is dropped; one without a
  // name is labelled with its id.
  const themes = recordsIn(library('screens').SCREEN_THEMES).filter(({ id }) => textOf(id));
  return html`
    ${screens.map((screen) => screenRow(desk, screen))}
    ${segmented({
      label: 'Show',
      options: MODES,
      value: mode,
      on: (value) => demoScreenEvents.action('demo-mode', { mode: value }),
    })}
    ${
      themes.length > 0 &&
      segmented({
        label: 'Style',
        options: [
          { value: '', label: "Each screen's own" },
          ...themes.map(({ id, name }) => ({ value: id, label: name || id })),
        ],
        value: theme,
        on: (value) => demoScreenEvents.action('demo-theme', { theme: value }),
      })
    }
    ${button('Put on screens', {
      disabled: length === 0 || length > SCREENS_MAX || isBusy(desk, DEMO),
      on: demoScreenEvents.action('demo-put'),
    })}
    ${length > SCREENS_MAX && html`<p>Pick up to ${SCREENS_MAX} screens.</p>`}
    <p class="qlmr-tn-demo__hint">Screens go back to their schedule when the demo ends.</p>`;
}

function screenRow(desk: Desk, screen: DemoScreen): Markup {
  const { id, name, takeover } = screen;
  const problem = problemOf(screen);
  // Drawn for any takeover, also one by another event, which is why releasing has its own refusal
  // text.
  const release = button('Release', {
    size: 'sm',
    disabled: isBusy(desk, DEMO),
    on: demoScreenEvents.action('demo-release', { sid: id }),
  });
  // A screen with a problem looks unticked although its id may still be chosen; the tick returns
  // once the problem is gone.
  const box = attributes({
    'aria-label': `Select ${name || 'screen'}`,
    checked: !problem && demoScreens(desk).chosen.has(id),
    disabled: problem !== null,
    'data-field': 'demoScreen',
  });
  return row({
    key: id,
    icon: html`<input type="checkbox"${box}${demoScreenEvents.change('demoScreen', { sid: id })}>`,
    title: name || 'Screen',
    meta: problem ?? shownText(desk, screen),
    action: takeover && release,
  });
}

function shownText(desk: Desk, { id, takeover }: DemoScreen): string {
  if (!takeover) return 'Its schedule';
  if (!demoScreens(desk).shown.has(id)) return 'Showing another event';
  return `Showing ${TAKEOVER_MODES.find(({ value }) => value === takeover)?.label ?? 'this demo'}`;
}
