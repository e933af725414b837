/*
 * Draws the two panels that tell the host what the room sees: a link that opens the View Screen in
 * a new tab, and a small picture of it with the round, the counts and the clock. All of it is read
 * from the desk at each draw, and nothing is stored or changed here.
 */
import type { TournamentRecord } from '#shared/api/tournaments';
import { consoleViewScreenUrl } from '#shared/console-ui/console-links';
import { clockTile } from '#shared/console-ui/desk/clock-texts';
import type { Desk } from '#shared/console-ui/desk/desk';
import { roundLabel } from '#shared/console-ui/tabs/run/round';
import { viewThumbnail } from '#shared/console-ui/view-thumbnail';
import { html, type Markup } from '#shared/lib/markup';
import { icon } from '#shared/ui/kit/icon';
import { panel } from '#shared/ui/kit/panel';
import { stat } from '#shared/ui/kit/stat';
import { LAYOUTS } from './screen-settings';

/** What the room sees now. */
export function nowShowing(desk: Desk): Markup {
  const { tournament, console } = desk;
  const { viewSettings, branding, rounds, currentRound, playerCount } = tournament;
  const { layout, pinnedAnnouncement } = viewSettings;
  // Rounds are numbered from 1 but stored from 0, so round 3 is at index 2. Before the first round
  // the index is -1, which finds nothing and gives 0 tables.
  const tables = rounds[currentRound - 1]?.matches.length ?? 0;
  return html`
    ${panel(
      { title: 'View Screen Control', className: 'qlmr-tn-section', key: 'control' },
      html`
        <p>Open the View Screen to show live tournament information.</p>
        <a class="qlmr-btn qlmr-btn--primary qlmr-tn-open-screen" target="_blank" rel="noopener noreferrer"
          href="${consoleViewScreenUrl(console.host, tournament.id)}">${icon('screen')}Open View Screen</a>`,
    )}
    ${panel(
      { title: 'View Screen', className: 'qlmr-tn-section', key: 'screen' },
      html`
        <div class="qlmr-tn-showing">
          ${viewThumbnail(console.host, { tournament, brand: branding, layout, pinned: pinnedAnnouncement })}
          <div>
            <p>Showing now: <strong>${LAYOUTS[layout][0]}</strong></p>
            ${stat({ value: headline(tournament), label: `${playerCount} players · ${tables} tables` })}
            ${clockTile(desk)}
          </div>
        </div>`,
    )}`;
}

/**
 * Only a Swiss round that has begun gets the total. If the label is "Round 2" and 5 rounds are
 * planned, it reads "Round 2 of 5", or "Round 2 of ?" while the total is not known.
 */
function headline(tournament: TournamentRecord): string {
  const { stage, currentRound, totalRounds, rounds } = tournament;
  // A round that does not exist yet is passed on as an empty list of matches.
  const label = roundLabel(tournament, rounds[currentRound - 1]?.matches ?? []);
  return stage === 'swiss' && currentRound > 0 ? `${label} of ${totalRounds ?? '?'}` : label;
}
