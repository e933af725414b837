/*
 * Draws the tables of the round that `roundOf` reads from the tournament, one card per match, and
 * below them the bracket. Changes made on the cards and to the table numbers come back through the
 * two event sets in `on`. The bracket panel is drawn even when no round is in progress.
 */
import { outcome } from '#modules/kit/frame/changes';
import { empty } from '#modules/kit/pieces/notices';
import { panel } from '#modules/kit/pieces/panel';
import type { Section } from '#modules/tournament-console/desk/sections';
import { html } from '#shared/lib/markup';
import { bracketPanel } from './bracket';
import { stepEvents } from './match/step-events';
import { roundOf } from './round';
import { tableCard } from './table-card';
import { TABLE_NUMBERS, tableNumberEvents } from './table-numbers';

/** The tables of the current round, and the results of earlier ones. */
export const tables: Section = {
  needs: ['result.report', 'table.assign'],
  draw(desk) {
    // Without tables the helper text is left out; with one result at two tables it reads “1 OF 2
    // TABLES REPORTED”.
    const { matches, tables, reported } = roundOf(desk.tournament);
    return html`
      ${panel(
        {
          title: 'Tables',
          key: 'tables',
          helper: tables > 0 && `${reported} OF ${tables} TABLES REPORTED`,
        },
        html`
          ${outcome(desk, TABLE_NUMBERS)}
          ${
            matches.length > 0
              ? html`<div class="qlmr-tn-tables">${matches.map((match) => tableCard(desk, match))}</div>`
              : empty('No round in progress.')
          }`,
      )}
      ${bracketPanel(desk)}`;
  },
  on: [stepEvents, tableNumberEvents],
};
