/*
 * Lets organizers put the tournament on TVs, either lent to them through passes or belonging to
 * the host shop. `load` fetches both lists into state kept for the desk, `draw` shows them, and
 * the buttons post or delete a takeover and then load the lists again, so the status texts follow.
 * The selected view is part of the same state and is sent with the next "Show".
 */
import { isBusy, outcome } from '#modules/kit/frame/changes';
import { type ApiResult, listBroughtBy } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import { pageEvents } from '#modules/kit/frame/page-events';
import { shopPath } from '#modules/kit/frame/shop-path';
import { button } from '#modules/kit/pieces/button';
import { panel } from '#modules/kit/pieces/panel';
import { row } from '#modules/kit/pieces/row';
import { segmented } from '#modules/kit/pieces/segmented';
import { change } from '#modules/tournament-console/desk/change';
import type { Desk } from '#modules/tournament-console/desk/desk';
import type { Section } from '#modules/tournament-console/desk/sections';
import { consoleCan } from '#modules/tournament-console/rights';
import { refusalName } from '#shared/api/refusal';
import { ScreenPass } from '#shared/api/screen-passes';
import { ScreenRecord } from '#shared/api/screens';
import type { TournamentRecord } from '#shared/api/tournaments';
import type { ScreenTakeoverMode } from '#shared/displays/screen-choices';
import { TAKEOVER_MODES } from '#shared/displays/takeover-modes';
import { timeOfDayText } from '#shared/lib/clock-times';
import { dateHere } from '#shared/lib/dates';
import { html, type Markup } from '#shared/lib/markup';
import { record } from '#shared/lib/reading';
import { ownValue } from '#shared/lib/records';

/** A TV that the viewer may use for the tournament. */
interface Screen {
  id: string;
  name: string;
  /** Name of the shop, if it has lent the screen. */
  shop: string;
  /** What the screen shows now, or why it can't show the tournament. */
  status: string;
}

type Group = 'pass' | 'staff';

interface Takeovers {
  /**
   * Null until loaded. 'pass': screens lent to the viewer by shops; 'staff': screens of the shop that hosts the
   * tournament.
   */
  screens: Readonly<Record<Group, readonly Screen[]>> | null;
  /**
   * Set while a request runs, so that `load` doesn't start a second one.
   */
  isLoading: boolean;
  /**
   * One choice for all screens; the buttons don't carry it themselves.
   */
  mode: ScreenTakeoverMode;
}

const takeovers = kept((): Takeovers => ({ screens: null, isLoading: false, mode: 'pairings' }));

/**
 * Shared by all screens, so one running change disables the buttons of every row.
 */
const PLACE = 'takeovers';

/** Demos have their own screen picker (`demoScreenPicker`). */
function mayTakeOver({ tournament }: Desk): boolean {
  const isOver = ['complete', 'cancelled'].includes(tournament.status);
  // Asked by `load` as well as `draw`, so viewers who would see no panel cause no request either.
  return !tournament.isDemo && !isOver && consoleCan(tournament, 'view.settings');
}

/**
 * Fetches both lists at once and replaces them together. The former lists stay in place meanwhile,
 * so the panel doesn't vanish during a reload.
 */
async function loadScreens(desk: Desk): Promise<void> {
  const { console, frame, tournament } = desk;
  const { api } = console.host;
  const shopId = tournament.hostShop?.id;
  const state = takeovers(desk);
  state.isLoading = true;
  // Without a host shop the second entry is no request but an empty value, which becomes an empty
  // list below.
  const answers = await frame.ask(
    Promise.all([api('GET', '/me/screen-passes'), shopId && api('GET', shopPath(shopId, 'screens'))]),
    'takeover screens',
  );
  if (!answers) return;
  const [passes, screens] = answers;
  state.isLoading = false;
  state.screens = {
    pass: lentScreens(passes, tournament),
    staff: screens ? ownScreens(screens, tournament) : [],
  };
}

const { screenId, screenName, shopName, endsAt, tournamentId, viewerCan } = ScreenPass.fields;
/**
 * Narrows a pass to the fields that the list needs.
 */
const Lent = record({ screenId, screenName, shopName, endsAt, tournamentId, viewerCan });

function lentScreens(answer: ApiResult, { id }: TournamentRecord): Screen[] {
  // A pass bound to no tournament fits any: its missing id is replaced by the current one before
  // comparing. For tournament t1, passes without an id or with t1 stay, and one for another
  // tournament drops out. An answer without a readable list counts as no screens.
  return (listBroughtBy(answer, 'passes', Lent) ?? [])
    .filter(({ viewerCan, tournamentId }) => viewerCan.takeover && (tournamentId || id) === id)
    .map(({ screenId, screenName, shopName, endsAt }) => {
      // If the end can't be read as a date, the status is just "Pass".
      const end = dateHere(endsAt);
      const status = end ? `Pass until ${timeOfDayText(end)}` : 'Pass';
      return { id: screenId, name: screenName || 'Screen', shop: shopName, status };
    });
}

function ownScreens(answer: ApiResult, tournament: TournamentRecord): Screen[] {
  return (listBroughtBy(answer, 'screens', ScreenRecord) ?? [])
    .filter(({ takeoverAllowed }) => takeoverAllowed)
    .map(({ id, name, takeover, online }) => {
      // Only an explicit false means offline. This text is used when nothing has taken over the
      // screen; a takeover is named even if the screen is offline.
      const idle = online === false ? 'Offline' : 'Its schedule';
      const shown = takeover?.tournamentId === tournament.id ? 'this tournament' : 'another event';
      return { id, name: name || 'Screen', shop: '', status: takeover ? `Showing ${shown}` : idle };
    });
}

const TAKEOVER_ERRORS: Readonly<Record<string, string>> = {
  screen_in_use: 'Another tournament is on this screen right now.',
  tournament_ended: 'This tournament has ended.',
  host_shop_required: "Set this event's host shop to use the shop's screens.",
};

const STATUS_TEXTS: Readonly<Record<number, string>> = {
  403: 'You do not have permission to use that screen.',
  404: 'That screen is not available any more.',
  409: 'That can not be done right now.',
};
/**
 * A 404 means something else on release: the takeover is gone, not the screen.
 */
const RELEASE_TEXTS = { ...STATUS_TEXTS, 404: "This screen isn't showing this tournament." };

function failureText({ status, data }: ApiResult, texts = STATUS_TEXTS): string {
  // The name of the refusal is more precise than its status, so it is tried first. A 409 with
  // `screen_in_use` names the other tournament, while a 409 with an unlisted name gets the general
  // text for 409.
  const known = ownValue(TAKEOVER_ERRORS, refusalName(data)) ?? texts[status];
  return known ?? 'Something went wrong. Please try again.';
}

interface OfScreen {
  sid: string;
  group: Group;
}

const on = pageEvents<Desk>()({
  actions: {
    'tk-mode'({ mode }: { mode: ScreenTakeoverMode }, desk) {
      // Changes nothing on the TVs; the view is sent when "Show" is pressed.
      takeovers(desk).mode = mode;
    },
    'tk-show': change<OfScreen>({
      place: PLACE,
      // Reads the view at the moment of sending. The service takes a list of screens, but each
      // button sends just its own.
      send: ({ sid }, desk) => desk.api('POST', '/screens', { screenIds: [sid], mode: takeovers(desk).mode }),
      failure: (answer) => failureText(answer),
      done: () => 'Now showing on the screen.',
      reloads: loadScreens,
    }),
    'tk-release': change<OfScreen>({
      place: PLACE,
      // Encoding keeps an id with special characters within one segment of the path.
      send: ({ sid }, desk) => desk.api('DELETE', `/screens/${encodeURIComponent(sid)}`),
      failure: (answer) => failureText(answer, RELEASE_TEXTS),
      done: () => 'Screen released. It is back on its schedule.',
      reloads: loadScreens,
    }),
  },
});

/** Shows the tournament on TVs of shops instead of their schedule. */
export const takeoverScreens: Section = {
  draw(desk) {
    const { screens, mode } = takeovers(desk);
    // Before the first load there are no lists, and with two empty ones there is nothing to
    // choose, so the panel is left out.
    if (!mayTakeOver(desk) || !screens || screens.pass.length + screens.staff.length === 0) return null;
    // A screen in both lists is shown only under the shop's screens. With tv1 and tv7 lent and tv1
    // also the shop's, just tv7 remains here.
    const lent = screens.pass.filter(({ id }) => !screens.staff.some((screen) => screen.id === id));
    return panel(
      { title: 'TV takeover', key: 'takeovers', padding: 'sm' },
      html`
        <div class="qlmr-tn-screens">
          ${segmented({
            label: 'Show',
            options: TAKEOVER_MODES,
            value: mode,
            on: (value) => on.action('tk-mode', { mode: value }),
          })}
          ${screenList(desk, 'Screens you have control of', 'pass', lent)}
          ${screenList(desk, 'Shop screens', 'staff', screens.staff)}
          ${outcome(desk, PLACE)}
        </div>`,
    );
  },
  on,
  // Lists that are present or on their way prevent another request. Changes refresh them through
  // `reloads`, which calls `loadScreens` directly and so passes by this check.
  load(desk) {
    const { screens, isLoading } = takeovers(desk);
    if (mayTakeOver(desk) && !screens && !isLoading) void loadScreens(desk);
  },
};

/**
 * Gives false for an empty group, so its heading disappears too.
 */
function screenList(desk: Desk, title: string, group: Group, screens: readonly Screen[]): Markup | false {
  const disabled = isBusy(desk, PLACE);
  return (
    screens.length > 0 &&
    html`
      <section data-key="${title}">
        <h3>${title}</h3>
        ${screens.map(({ id, name, shop, status }) =>
          row({
            key: id,
            title: name,
            meta: [shop, status].filter(Boolean).join(' · '),
            action: html`
              ${button('Show', { size: 'sm', disabled, on: on.action('tk-show', { group, sid: id }) })}
              ${button('Release', { size: 'sm', disabled, on: on.action('tk-release', { group, sid: id }) })}`,
          }),
        )}
      </section>`
  );
}
