/*
 * Hands a player's seat to someone else through a small form that asks for the new name. Each desk
 * remembers at most one player whose form is open; starting a swap sets that id, drawing reads it,
 * and closing or a successful request clears it. The id also travels with the form's events, so an
 * answer is matched to the player it was sent for.
 */
import { say } from '#modules/kit/frame/changes';
import { kept } from '#modules/kit/frame/kept';
import { pageEvents, type Sent } from '#modules/kit/frame/page-events';
import { change } from '#modules/tournament-console/desk/change';
import type { Desk } from '#modules/tournament-console/desk/desk';
import type { Section } from '#modules/tournament-console/desk/sections';
import { nameOfPlayer } from '#modules/tournament-console/players';
import { emptyFormOf, leadOn, nameField, playerForm } from './player-form';
import { playerPath } from './row-changes';
import { menuButtonOf } from './row-menu';

interface Row {
  id: string;
}

/**
 * Each player has a separate place, so the message of one swap doesn't appear in the form of
 * another.
 */
const placeOf = ({ id }: Row) => `swap ${id}`;

const swaps = kept(() => ({ playerId: null as string | null }));

/** Opens the form for the name of the player who takes over this seat. */
export function startSwap(desk: Desk, playerId: string): void {
  swaps(desk).playerId = playerId;
}

function close(desk: Desk, id: string): void {
  const swap = swaps(desk);
  // Another player's form may have been opened while the request ran; that one must stay open.
  if (swap.playerId === id) swap.playerId = null;
  leadOn(desk, menuButtonOf(id));
}

const swap = change<Sent & Row>({
  place: placeOf,
  send: ({ id, fields }, desk) => desk.api('POST', `${playerPath(id)}/swap`, { name: fields.text('name') }),
  failure: 'Could not swap this seat.',
  // Runs for the id that was submitted, not for the one that is open now.
  loaded(_, desk, { id, empty }) {
    empty();
    close(desk, id);
  },
});

const on = pageEvents<Desk>()({
  actions: {
    'player-swap-start': ({ id }: Row, desk) => startSwap(desk, id),
    'swap-close'(row: Row, desk, control) {
      emptyFormOf(control);
      say(desk, placeOf(row), null);
      close(desk, row.id);
    },
  },
  forms: {
    'swap-submit': (sent: Sent & Row, desk) => sent.fields.text('name').trim() !== '' && swap(sent, desk),
  },
});

export const swapEvents = on;

export const swapForm: Section = {
  on,
  draw(desk) {
    const { playerId: id } = swaps(desk);
    // No swap has been started, so there is no form.
    if (id === null) return null;
    return playerForm(
      desk,
      {
        title: `Swap -- ${nameOfPlayer(desk.tournament, id)}`,
        place: placeOf({ id }),
        on: on.form('swap-submit', { id }),
        close: on.action('swap-close', { id }),
        sends: 'swap-submit',
        submit: 'Swap seat',
        submitting: 'Swapping…',
      },
      nameField({
        id: 'tn-swap-name',
        field: 'swapName',
        name: 'name',
        label: 'New player name',
        isFirst: true,
      }),
    );
  },
};
