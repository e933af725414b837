/*
 * Draws the page of an open tournament: a header with chips and notices, then the tab bar and the
 * sections of the current tab. It only reads the desk, so a redraw shows whatever record, tab and
 * accent are set at that moment. A click on a tab comes back as `set-tab`, and `openTab` then
 * changes the active tab and loads its data.
 */
import { pageEvents } from '#modules/kit/frame/page-events';
import { heading } from '#modules/kit/pieces/heading';
import { pill } from '#modules/kit/pieces/pill';
import { tabs } from '#modules/kit/pieces/tabs';
import { chip, entryBadge, gameChip, unratedChip } from '#modules/tournament-console/chips';
import { consoleAbsoluteUrl } from '#modules/tournament-console/console-links';
import { noticesOf } from '#modules/tournament-console/creation-notices';
import { drawnAccent, stageLabel, statusLabel } from '#modules/tournament-console/tournament-texts';
import { html, type Markup } from '#shared/lib/markup';
import type { Desk } from './desk';
import { eventChip } from './event-link';
import { currentTab, openTab, openTabs } from './tabs';

export const frameEvents = pageEvents<Desk>()({
  actions: {
    'set-tab': ({ tab }: { tab: string }, desk) => openTab(desk, tab),
  },
});

/**
 * An accent being previewed wins over the saved one for as long as `triedAccent` isn't null.
 */
const accentOf = ({ triedAccent, tournament }: Desk) =>
  drawnAccent(triedAccent ?? tournament.branding.accent);

export function drawDesk(desk: Desk): Markup {
  // `currentTab` has already left out the sections that the viewer has no right to, so all that
  // remain can be drawn.
  const { id, sections } = currentTab(desk);
  return html`
    <div class="qlmr-tn-desk qlmr-tn-accent" data-accent="${accentOf(desk)}">
      ${drawHeader(desk)}
      ${tabs(
        {
          name: 'tournament',
          label: 'Tournament',
          className: 'qlmr-tn-tabs',
          tabs: openTabs(desk).map(([value, { label }]) => ({ value, label })),
          value: id,
          partClasses: { tab: 'qlmr-tn-tabs__tab', count: '' },
          on: (tab) => frameEvents.action('set-tab', { tab }),
        },
        html`
          <div class="qlmr-tn-tab" data-key="tab-${id}">
            ${sections.map((section) => section.draw(desk))}
          </div>`,
      )}
    </div>`;
}

const HELP = '/help#stores';

function drawHeader(desk: Desk): Markup {
  const { tournament, console } = desk;
  const { name, isDemo, status, currentRound, totalRounds } = tournament;
  // Conditions that don't hold leave their chip out. In round 3 of 5 the last pill says "Round 3
  // of 5", without a known total "Round 3", and in round 0 it is missing. The help link needs an
  // absolute URL on a desktop host, while elsewhere the path is enough.
  const chips = html`
    <div class="qlmr-tn-chips">
      ${isDemo && chip('demo-hero-chip', 'DEMO', { tone: 'magenta' })}
      ${unratedChip(tournament)}
      ${gameChip(tournament)}
      ${pill(`Status: ${statusLabel(status)}`, { tone: status === 'active' ? 'green' : undefined })}
      <a class="qlmr-tn-chip-link" data-role="help-link" target="_blank" rel="noopener"
        href="${console.host.isDesktop ? consoleAbsoluteUrl(console.host, HELP) : HELP}">Help</a>
      ${eventChip(desk)}
      ${pill(`Stage: ${stageLabel(tournament)}`)}
      ${currentRound > 0 && pill(`Round ${currentRound}${totalRounds ? ` of ${totalRounds}` : ''}`, { tone: 'cyan' })}
      ${entryBadge(tournament)}
    </div>`;
  // `noticesOf` is asked again at each draw, so a notice disappears once a newer record has its
  // setting.
  return html`
    <header class="qlmr-tn-header" data-accent="${accentOf(desk)}">
      ${heading(name || 'Tournament', { eyebrow: 'Tournament', tone: 'teal', actions: chips })}
      ${noticesOf(tournament).map(
        (notice) => html`
          <p class="qlmr-form-message qlmr-form-message--notice" role="alert" data-note="${notice.name}">${notice.text}</p>`,
      )}
    </header>`;
}
