/*
 * Draws the bar that stays at hand during a round, with each button shown only if the organizer's
 * rights or a running clock call for it. Two buttons merely jump to controls elsewhere on the
 * page, while the break button changes the view screen through the API and reports its outcome in
 * the bar.
 */
import { outcome } from '#modules/kit/frame/changes';
import { pageEvents } from '#modules/kit/frame/page-events';
import { button, type Content } from '#modules/kit/pieces/button';
import { icon } from '#modules/kit/pieces/icon';
import { change } from '#modules/tournament-console/desk/change';
import { shortClock } from '#modules/tournament-console/desk/clock-texts';
import type { Desk } from '#modules/tournament-console/desk/desk';
import type { Section } from '#modules/tournament-console/desk/sections';
import { consoleCan } from '#modules/tournament-console/rights';
import { attributes, html, type Markup } from '#shared/lib/markup';
import { CUP, MEGAPHONE } from './icons';
import { hasClock } from './round-clock';

const PLACE = 'live bar';

function bringIntoView({ frame }: Desk, id: string): HTMLElement | null {
  const element = frame.root.querySelector<HTMLElement>(`#${id}`);
  // If the section with this id is not drawn, nothing happens and the caller gets null.
  element?.scrollIntoView({ block: 'center' });
  return element;
}

const on = pageEvents<Desk>()({
  actions: {
    'run-livebar-announce'(_, desk) {
      // The field has just been centred, and focusing without this option could scroll the page
      // again.
      bringIntoView(desk, 'tn-r-announce')?.focus({ preventScroll: true });
    },
    'run-livebar-timer'(_, desk) {
      bringIntoView(desk, 'tn-r-timer');
    },
    'run-livebar-break': change({
      place: PLACE,
      // Works as a toggle: a shown break is sent as null, any other layout as "break".
      send: (_, desk) => desk.api('PUT', '/view-settings', { layout: isBreak(desk) ? null : 'break' }),
      failure: 'Could not update the view screen.',
    }),
  },
});

/**
 * Defined after the event table that uses it, which works because the handler runs only on a
 * press.
 */
const isBreak = ({ tournament }: Desk) => tournament.viewSettings.layout === 'break';

/** A sticky bar with the controls needed at any time during a round. */
export const liveBar: Section = {
  needs: ['announce.post', 'timer.control', 'view.settings'],
  draw(desk) {
    const { tournament } = desk;
    const draw = (icon: Markup | null, label: Content, action: Markup) =>
      button(html`${icon}${label}`, { look: 'ghost', on: action });
    const pressed = attributes({ 'aria-pressed': String(isBreak(desk)) });
    return html`
      <div class="qlmr-tn-live" data-key="live-bar" role="group" aria-label="Live">
        ${consoleCan(tournament, 'announce.post') && draw(MEGAPHONE, 'Announce', on.action('run-livebar-announce'))}
        ${hasClock(desk) && draw(icon('clock'), shortClock(desk), on.action('run-livebar-timer'))}
        ${consoleCan(tournament, 'view.settings') && draw(CUP, 'Break', html`${on.action('run-livebar-break')}${pressed}`)}
        ${outcome(desk, PLACE)}
      </div>`;
  },
  on,
};
