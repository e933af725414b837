/*
 * Draws the section with a miniature of the View Screen, the name of its layout, a headline for
 * the round with the numbers of players and tables, and the clock. It keeps no state: everything
 * is read from the desk's tournament on each draw.
 */
import { panel } from '#modules/kit/pieces/panel';
import { stat } from '#modules/kit/pieces/stat';
import { clockTile } from '#modules/tournament-console/desk/clock-texts';
import type { Section } from '#modules/tournament-console/desk/sections';
import { roundLabel } from '#modules/tournament-console/tabs/run/round';
import { renderViewThumbnail } from '#modules/tournament-console/view-thumbnail';
import type { TournamentRecord } from '#shared/api/tournaments';
import { html } from '#shared/lib/markup';
import { VIEW_SCREEN_LAYOUTS } from './screen-settings';

/** A preview of the View Screen, and the progress of the tournament. */
export const preview: Section = {
  draw(desk) {
    const { tournament, console } = desk;
    const { viewSettings, branding, rounds, currentRound, playerCount } = tournament;
    const { layout, pinnedAnnouncement: pinned } = viewSettings;
    // Rounds count from 1 but are stored from index 0. Before the first round, index -1 finds
    // nothing and the count is 0.
    const tables = rounds[currentRound - 1]?.matches.length ?? 0;
    return panel(
      { title: 'View Screen', className: 'qlmr-tn-section', key: 'preview', padding: 'sm' },
      html`
        ${renderViewThumbnail(console.host, { tournament, brand: branding, layout, pinned })}
        <p>Showing now: <strong>${VIEW_SCREEN_LAYOUTS[layout][0]}</strong></p>
        ${stat({ value: viewRoundHeadline(tournament), label: `${playerCount} players · ${tables} tables` })}
        ${clockTile(desk)}`,
    );
  },
};

function viewRoundHeadline(tournament: TournamentRecord): string {
  const { stage, currentRound, totalRounds, rounds } = tournament;
  if (['elimination', 'groups'].includes(stage) || currentRound === 0) {
    return roundLabel(tournament, rounds[currentRound - 1]?.matches ?? []);
  }
  // Round 2 gives "R2 of 5", or "R2 of ?" while `totalRounds` is 0 or missing.
  return `R${currentRound} of ${totalRounds || '?'}`;
}
