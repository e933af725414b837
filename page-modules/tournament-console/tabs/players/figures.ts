/*
 * Shows four counts taken from the desk's player list, and the outcome of adding a walk-in while
 * that form isn't open.
 */
import { outcome } from '#modules/kit/frame/changes';
import { stat } from '#modules/kit/pieces/stat';
import type { Section } from '#modules/tournament-console/desk/sections';
import { html } from '#shared/lib/markup';
import { isAddingWalkIn, WALK_IN } from './walk-in';

/** Numbers of registered and checked-in players. */
export const figures: Section = {
  draw(desk) {
    const { players } = desk.tournament;
    // The first three figures leave out dropped players. Pending ones still count as registered:
    // of 10 players with 2 dropped and 3 others unapproved, 8 are registered and 3 pending.
    const playing = players.filter(({ dropped }) => !dropped);
    const count = (list: readonly unknown[], label: string) => stat({ value: list.length, label });
    return html`
      <div class="qlmr-statrow qlmr-tn-figures" data-key="figures">
        ${count(playing, 'Registered')}
        ${count(
          playing.filter(({ checkedIn }) => checkedIn),
          'Checked-in',
        )}
        ${count(
          playing.filter(({ approved }) => !approved),
          'Pending',
        )}
        ${count(
          players.filter(({ dropped }) => dropped),
          'Dropped',
        )}
      </div>
      ${!isAddingWalkIn(desk) && outcome(desk, WALK_IN)}`;
  },
};
