/*
 * Draws a long list of keyed rows, sorted by a score that is computed from the player's id and the
 * round. `play` only raises the round, which gives new scores and so a new order at the next
 * drawing.
 */
import { pageEvents } from '#modules/kit/frame/page-events';
import { PageFrame } from '#modules/kit/frame/page-frame';
import { button } from '#modules/kit/pieces/button';
import { pill } from '#modules/kit/pieces/pill';
import { row } from '#modules/kit/pieces/row';
import { html } from '#shared/lib/markup';

const PLAYERS = 256;

interface Roster {
  round: number;
}

const on = pageEvents<Roster>()({
  actions: {
    drop: (_: { id: number }) => {},
    /** Changes the score and rank of all players. */
    play(_, roster) {
      roster.round += 1;
    },
  },
});

const roster: Roster = { round: 0 };

new PageFrame(document.body.appendChild(document.createElement('main'))).show(roster, {
  events: [on],
  draw: () => {
    // Scores range from 0 to 30: player 1 has 14 in round 0 and 28 in round 1. With 256 players
    // many tie, and the stable sort keeps those in order of id.
    const points = (id: number) => (id * 7919 * (roster.round + 1)) % 31;
    const players = Array.from({ length: PLAYERS }, (_, id) => id).sort((a, b) => points(b) - points(a));
    return html`
      ${button('Play', { on: on.action('play') })}
      ${players.map((id, place) =>
        row({
          key: id,
          title: `${place + 1}. Player ${id}`,
          meta: `Seed ${id}`,
          badges: [pill('Paid', { tone: 'green' }), pill('Checked in')],
          right: `${points(id)} points`,
          action: button('Drop', { size: 'sm', on: on.action('drop', { id }) }),
        }),
      )}`;
  },
});
