/*
 * Draws the card with which a demo's owner starts, plays, automates, shows on TVs and ends the
 * demo. Everything is derived from the tournament record at each draw; presses go through the
 * event table to the API, and their outcome is drawn in the middle of the card. The TV picker and
 * the ending form keep their own state in sibling modules, so their event tables have to be
 * registered along with this one. Nearly all buttons share one busy check, which keeps demo steps
 * from overlapping.
 */
import { outcome, say } from '#modules/kit/frame/changes';
import { library } from '#modules/kit/frame/libraries';
import { pageEvents } from '#modules/kit/frame/page-events';
import { button } from '#modules/kit/pieces/button';
import { panel } from '#modules/kit/pieces/panel';
import { pill } from '#modules/kit/pieces/pill';
import type { Desk } from '#modules/tournament-console/desk/desk';
import type { Section } from '#modules/tournament-console/desk/sections';
import { isOwnDemo } from '#modules/tournament-console/rights';
import { loadShareQr, signUpCode } from '#modules/tournament-console/sign-up-code';
import { goOn } from '#modules/tournament-console/tabs/run/next-round';
import { isClosed } from '#modules/tournament-console/tournament-texts';
import { epochMsOrNull, HOUR_MS, MINUTE_MS } from '#shared/lib/dates';
import { listOf } from '#shared/lib/lists';
import { attributes, html, type Markup } from '#shared/lib/markup';
import { serviceNow } from '#shared/lib/now';
import { recordOf } from '#shared/lib/records';
import { countText } from '#shared/lib/texts';
import { DEMO, demoChange, isDemoAtWork } from './demo-changes';
import { demoScreenEvents, demoScreenPicker, prepareDemoScreens } from './demo-screens';
import { endDemo, endDemoEvents } from './end-demo';
import './demo.css';

function autoplaySeconds(): number[] {
  // The choices come from a host library, so entries that are not finite positive numbers are
  // dropped. If none remain, the whole auto-play row is left out.
  const choices: readonly number[] = listOf(library('tournamentDemoBuilder').DEMO_AUTOPLAY_SECONDS);
  return choices.filter((seconds) => Number.isFinite(seconds) && seconds > 0);
}

const setAutoplay = demoChange<{ seconds: string }>({
  // "off" becomes NaN and then null, which is what turns auto-play off; "30" is sent as 30.
  send: ({ seconds }, desk) => desk.api('PUT', '/autoplay', { seconds: Number(seconds) || null }),
});

const on = pageEvents<Desk>()({
  actions: {
    'demo-start'(_, desk) {
      say(desk, DEMO, null);
      return goOn(desk);
    },
    'demo-step': demoChange({ send: (_, desk) => desk.api('POST', '/simulate-step', {}) }),
    'demo-real': demoChange({
      send: (_, desk) => desk.api('POST', '/simulate-step', { includeHumans: true }),
    }),
    'demo-all': demoChange({ send: (_, desk) => desk.api('POST', '/simulate-all', {}) }),
    'demo-autoplay'({ seconds }: { seconds: string }, desk) {
      const isOffered = autoplaySeconds().includes(Number(seconds));
      // A value that is neither "off" nor among the current choices sends nothing.
      return seconds === 'off' || isOffered ? setAutoplay({ seconds }, desk) : undefined;
    },
  },
});

/** Controls of a demo: a tournament of bots that shows a shop how tournaments work. */
export const demoCard: Section = {
  draw(desk) {
    const { tournament } = desk;
    const { demo, status, joinCode } = tournament;
    if (!isOwnDemo(tournament)) return null;
    // The defaults let the card draw even when the demo record lacks its counts or is absent
    // altogether.
    const { bots = 0, humans = 0, humanCap = 0, shopId, shopName, expiresAt = '' } = recordOf(demo);
    const isOpen = status === 'registration';
    return panel(
      {
        key: 'demo',
        title: html`${pill('DEMO', { tone: 'magenta' })} ${shopName}`,
        helper: endText(tournament.expiresAt ?? expiresAt),
      },
      html`
        <div class="qlmr-tn-demo">
          <p>${countText(bots, 'bot')} · ${countText(humans, 'person', 'people')}${humanCap > 0 && ` · up to ${humanCap} people`}</p>
          ${isOpen && joinCode && html`<section><h3>People can join now</h3>${signUpCode(desk)}</section>`}
          ${plays(desk)}
          ${autoplay(desk)}
          ${outcome(desk, DEMO)}
          ${
            shopId &&
            html`
              <section class="qlmr-tn-demo__screens">
                <h3>TV takeover</h3>
                ${demoScreenPicker(desk)}
              </section>`
          }
          ${endDemo(desk)}
        </div>`,
    );
  },
  on: [on, demoScreenEvents, endDemoEvents],
  load(desk) {
    // Drawing and loading are separate entry points, so the ownership check is needed in both.
    // Without it here, people who never see the card would still request the shop's screens.
    if (!isOwnDemo(desk.tournament)) return;
    // The QR code appears only next to the sign-up code, which is drawn during registration.
    // Neither load is awaited, so the card can appear before they finish.
    if (desk.tournament.status === 'registration') void loadShareQr(desk);
    void prepareDemoScreens(desk);
  },
};

/** "Ends in 23 h" */
function endText(expiresAt: string): string {
  const end = epochMsOrNull(expiresAt);
  if (end === null) return '';
  const left = end - serviceNow();
  if (left <= 0) return 'Ending…';
  // Minutes are rounded up, so the last 20 seconds read "1 min" and never "0 min". Hours are
  // rounded down: 90 minutes left read "1 h".
  return left < HOUR_MS
    ? `Ends in ${Math.ceil(left / MINUTE_MS)} min`
    : `Ends in ${Math.floor(left / HOUR_MS)} h`;
}

/** Buttons that play the next round or several rounds. */
function plays(desk: Desk): Markup {
  const { status } = desk.tournament;
  // Each button works in exactly one status. The playing buttons keep the default and so stay
  // visible but disabled during registration, while "Start" asks for registration and is drawn
  // only then.
  const draw = (label: string, action: Markup, isNext: boolean, needs = 'active') =>
    button(label, {
      look: isNext ? 'primary' : undefined,
      disabled: isDemoAtWork(desk) || status !== needs,
      on: action,
    });
  return html`
    <div class="qlmr-tn-demo__buttons">
      ${status === 'registration' && draw('Start', on.action('demo-start'), true, 'registration')}
      ${draw('Play next round', on.action('demo-step'), status === 'active')}
      ${draw('Finish all', on.action('demo-all'), false)}
      ${draw('Finish real matches', on.action('demo-real'), false)}
    </div>`;
}

function autoplay(desk: Desk): Markup | null {
  const { autoplay: current, waitingOnHumans: waiting = 0 } = recordOf(desk.tournament.demo);
  const choices = autoplaySeconds();
  if (choices.length === 0) return null;
  const draw = (label: string, seconds: number | null) => {
    // A missing interval and an interval of 0 both turn into null, the value of the "Off" button,
    // so "Off" is then the pressed one.
    const pressed = attributes({ 'aria-pressed': String(seconds === (current?.seconds || null)) });
    return button(label, {
      size: 'sm',
      disabled: isDemoAtWork(desk) || isClosed(desk.tournament),
      on: html`${on.action('demo-autoplay', { seconds: seconds ?? 'off' })}${pressed}`,
    });
  };
  return html`
    <div class="qlmr-tn-demo__buttons">
      <span>Auto-play</span>
      ${draw('Off', null)}
      ${choices.map((seconds) => draw(`${seconds}s`, seconds))}
      ${Boolean(current?.seconds) && waiting > 0 && html`<span>Waiting on ${countText(waiting, 'real match', 'real matches')}</span>`}
    </div>`;
}
