/*
 * Offers the viewer the TVs that can show the tournament, and puts it on them or takes it off.
 * Entering the section loads two lists, the screens lent through passes and those of the host
 * shop, into state kept for the desk. Drawing reads only that state, so the panel stays away until
 * there is a screen to offer. Both buttons send their request through the shared change handling
 * and then load the lists again, because the status beside each screen comes from them.
 */
import { namedText } from '#shared/api/refusal';
import { ScreenPass } from '#shared/api/screen-passes';
import { ScreenRecord } from '#shared/api/screens';
import type { TournamentRecord } from '#shared/api/tournaments';
import { change, isBusy, outcome } from '#shared/console-ui/desk/change';
import { type Desk, kept } from '#shared/console-ui/desk/desk';
import type { Section } from '#shared/console-ui/desk/sections';
import { whenText } from '#shared/console-ui/rules';
import { isClosed } from '#shared/console-ui/tournament-texts';
import type { ScreenTakeoverMode } from '#shared/displays/screen-choices';
import { TAKEOVER_MODES } from '#shared/displays/takeover-modes';
import { html, type Markup } from '#shared/lib/markup';
import { serviceNow } from '#shared/lib/now';
import { isTonight } from '#shared/shops/shop-texts';
import { viewerTimeZone } from '#shared/times/zones';
import { button } from '#shared/ui/kit/button';
import { panel } from '#shared/ui/kit/panel';
import { row } from '#shared/ui/kit/row';
import { segmented } from '#shared/ui/kit/segmented';
import { type ApiResult, listBroughtBy } from '#shared/ui/page-module/host-api';
import { pageEvents } from '#shared/ui/page-module/page-events';

/** A TV that the viewer can put the tournament on. */
interface Screen {
  id: string;
  name: string;
  /** What it shows, or why it shows nothing of the tournament. */
  status: string;
}

interface Takeovers {
  /** Lent to the viewer by shops. */
  lent: Screen[];
  /** Of the shop that hosts the tournament. */
  own: Screen[];
  mode: ScreenTakeoverMode;
}

/**
 * Loading replaces the two lists in this same object and leaves the mode alone, so the viewer's
 * choice outlasts a reload.
 */
const takeovers = kept((): Takeovers => ({ lent: [], own: [], mode: 'pairings' }));

const hasScreens = (desk: Desk) => takeovers(desk).lent.length + takeovers(desk).own.length > 0;

/**
 * One place for both actions on all the screens: while one change is under way the buttons of
 * every row are disabled, and the panel has a single outcome message.
 */
const PLACE = 'takeovers';

/** Demos have screens of their own. */
const mayTakeOver = ({ tournament }: Desk) => !tournament.isDemo && !isClosed(tournament);

/**
 * Asks for both lists at once and replaces them together. Without a host shop the second request
 * is not made, and the list of own screens becomes empty. If the frame brings no answers, the
 * lists stay as they were.
 */
async function loadScreens(desk: Desk): Promise<void> {
  const { console, frame, tournament } = desk;
  const { api } = console.host;
  const shop = tournament.hostShop && `/shops/${encodeURIComponent(tournament.hostShop.id)}/screens`;
  const answers = await frame.ask(
    Promise.all([api('GET', '/me/screen-passes'), shop && api('GET', shop)]),
    'takeover screens',
  );
  if (!answers) return;
  const [passes, screens] = answers;
  const own = screens ? ownScreens(screens, tournament) : [];
  // A screen that is both lent and the shop's own is listed once, as the shop's own. With own
  // screens A and B and passes for B and C, the lent list keeps only C.
  Object.assign(takeovers(desk), {
    own,
    lent: lentScreens(passes, tournament).filter(({ id }) => !own.some((screen) => screen.id === id)),
  });
}

/**
 * A pass that names no tournament counts for this one, since the missing id is replaced by the
 * tournament's own before the comparison. For tournament "t1", a pass without an id and one for
 * "t1" stay, and one for "t2" is dropped.
 */
function lentScreens(answer: ApiResult, { id }: TournamentRecord): Screen[] {
  return (listBroughtBy(answer, 'passes', ScreenPass) ?? [])
    .filter(({ viewerCan, tournamentId }) => viewerCan.takeover && (tournamentId || id) === id)
    .map(({ screenId, screenName, shopName, endsAt }) => {
      // The end of a pass is written in the viewer's time zone, with the 'time' format if it falls
      // tonight and 'short' otherwise. If no text comes of it the status says just "Pass", and a
      // missing shop name leaves no stray separator.
      const zone = viewerTimeZone();
      const mode = isTonight(endsAt, zone, serviceNow()) ? 'time' : 'short';
      const until = whenText(endsAt, zone, mode);
      return {
        id: screenId,
        name: screenName || 'Screen',
        status: [shopName, until ? `Pass until ${until}` : 'Pass'].filter(Boolean).join(' · '),
      };
    });
}

function ownScreens(answer: ApiResult, tournament: TournamentRecord): Screen[] {
  return (listBroughtBy(answer, 'screens', ScreenRecord) ?? [])
    .filter(({ takeoverAllowed }) => takeoverAllowed)
    .map(({ id, name, takeover, online }) => {
      // Only an explicit false reads as offline; a screen whose state is unknown is said to be on
      // its schedule. A takeover outranks both, so an offline screen with one still reads "Showing
      // this tournament" or "Showing another event".
      const idle = online === false ? 'Offline' : 'Its schedule';
      const shown = takeover?.tournamentId === tournament.id ? 'this tournament' : 'another event';
      return { id, name: name || 'Screen', status: takeover ? `Showing ${shown}` : idle };
    });
}

const TAKEOVER_ERRORS = {
  host_shop_required: "Set this event's host shop to use the shop's screens.",
};

const STATUS_TEXTS: Readonly<Record<number, string>> = {
  403: 'You do not have permission to use that screen.',
  404: 'That screen is not available any more.',
  409: 'That can not be done right now.',
};

/**
 * The most specific text wins: a refusal known by name, then the status, then a general sentence.
 * A 409 that names host_shop_required thus asks for the host shop and does not say "That can not
 * be done right now."
 */
function failureText({ status, data }: ApiResult): string {
  const known = namedText(data, TAKEOVER_ERRORS) ?? STATUS_TEXTS[status];
  return known ?? 'Something went wrong. Please try again.';
}

const on = pageEvents<Desk>()({
  actions: {
    'tk-mode'({ mode }: { mode: ScreenTakeoverMode }, desk) {
      takeovers(desk).mode = mode;
    },
    'tk-show': change<{ sid: string }>({
      place: PLACE,
      // The mode is read when the request is built, not when the button was drawn, so the latest
      // choice is sent.
      send: ({ sid }, desk) => desk.api('POST', '/screens', { screenIds: [sid], mode: takeovers(desk).mode }),
      failure: failureText,
      reloads: false,
      // The lists are loaded before the message is returned, so the row and the message agree
      // about what the screen shows.
      async done(_, desk) {
        await loadScreens(desk);
        return 'Now showing on the screen.';
      },
    }),
    'tk-release': change<{ sid: string }>({
      place: PLACE,
      send: ({ sid }, desk) => desk.api('DELETE', `/screens/${encodeURIComponent(sid)}`),
      // For a release, 404 gets its own text, because the shared one would say that the screen is
      // not available any more.
      failure: (answer) =>
        answer.status === 404 ? "This screen isn't showing this tournament." : failureText(answer),
      reloads: false,
      async done(_, desk) {
        await loadScreens(desk);
        return 'Screen released. It is back on its schedule.';
      },
    }),
  },
});

/** Puts the tournament on the TVs of shops, in place of their schedules. */
export const takeoverScreens: Section = {
  needs: ['view.settings'],
  // The right to take over is checked here as well as on entering, so a tournament that closes
  // after its screens were loaded loses the panel.
  draw(desk) {
    const { lent, own, mode } = takeovers(desk);
    if (!mayTakeOver(desk) || !hasScreens(desk)) return null;
    return panel(
      { title: 'TV takeover', key: 'takeovers' },
      html`
        <div class="qlmr-tn-screens">
          ${segmented({
            label: 'Show',
            options: TAKEOVER_MODES,
            value: mode,
            on: (value) => on.action('tk-mode', { mode: value }),
          })}
          ${screenList(desk, 'Screens you have control of', lent)}
          ${screenList(desk, 'Shop screens', own)}
          ${outcome(desk, PLACE)}
        </div>`,
    );
  },
  on,
  // Loads only while no screen is known. A desk that has some keeps its lists until a change
  // reloads them, and one that found none asks again the next time.
  enter: (desk) => mayTakeOver(desk) && !hasScreens(desk) && loadScreens(desk),
};

/**
 * Gives false for an empty list, which leaves out the heading too.
 */
function screenList(desk: Desk, title: string, screens: readonly Screen[]): Markup | false {
  const disabled = isBusy(desk, PLACE);
  return (
    screens.length > 0 &&
    html`
      <section data-key="${title}">
        <h3>${title}</h3>
        ${screens.map(({ id, name, status }) =>
          row({
            key: id,
            title: name,
            meta: status,
            action: html`
              ${button('Show', { size: 'sm', disabled, on: on.action('tk-show', { sid: id }) })}
              ${button('Release', { size: 'sm', disabled, on: on.action('tk-release', { sid: id }) })}`,
          }),
        )}
      </section>`
  );
}
