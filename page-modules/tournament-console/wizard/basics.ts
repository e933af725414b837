/*
 * Draws the wizard step for the game, name, start, host shop, player cap and approval, and handles
 * its events. The controls carry attributes made by `on`, whose handlers write into `wizard.plan`,
 * and `draw` reads the plan again. The shop search is a shared piece with its own events, which
 * reach the plan through `shopSearch`. The plan becomes a request only in `createTournament`.
 */
import { kept } from '#modules/kit/frame/kept';
import { type Entered, pageEvents, pieceEvents } from '#modules/kit/frame/page-events';
import { button } from '#modules/kit/pieces/button';
import { textField } from '#modules/kit/pieces/fields';
import { panel } from '#modules/kit/pieces/panel';
import { pill } from '#modules/kit/pieces/pill';
import { choice } from '#modules/tournament-console/choice';
import { gameChoices } from '#modules/tournament-console/host-choices';
import { drawShopSearch, type ShopSearch, shopSearchEvents } from '#modules/tournament-console/host-shop';
import { numberField, typedNumber } from '#modules/tournament-console/number-field';
import { toggle } from '#modules/tournament-console/toggle';
import type { GameType } from '#shared/games/game-types';
import { html, type Markup } from '#shared/lib/markup';
import { clamp } from '#shared/lib/numbers';
import { usualName } from './create-tournament';
import { type Wizard, type WizardStep, withdrawFieldErrors } from './wizard';

/**
 * Limits both the stepper and the number field, so the two have to share it.
 */
const PLAYER_CAP_MAX = 512;

/**
 * The query and its results stay outside the plan; only the shop picked from them goes into it.
 */
const search = kept((_: Wizard): ShopSearch['search'] => ({ shopQuery: '', shopResults: [] }));

function shopSearch(wizard: Wizard): ShopSearch {
  const { console, frame, plan } = wizard;
  return {
    place: 'builder',
    console,
    frame,
    search: search(wizard),
    // Once the plan has a shop, `drawHost` shows its name instead of the search.
    pick(shop) {
      plan.shop = shop;
    },
  };
}

const on = pageEvents<Wizard>()({
  actions: {
    'builder-shop-clear'(_, { console, plan }) {
      // The button for this is drawn only if the console has no shop of its own, so the plan is
      // left without one and the search comes back.
      plan.shop = console.host.shop;
    },
    'builder-stepper'({ delta }: { field: 'playerCap'; delta: string; min: string }, { plan }) {
      // `delta` comes from an attribute as text, and without `Number` it would be appended instead
      // of added. A cap of 510 with a delta of "8" gives 518, which is clamped to 512; 0 with "-8"
      // stays 0.
      plan.playerCap = clamp(plan.playerCap + Number(delta), 0, PLAYER_CAP_MAX);
    },
    'builder-game'({ game }: { game: GameType }, { plan }) {
      plan.gameType = game;
      // The number of extra turns depends on the game: go back to its default.
      const { extraTurns, ...format } = plan.format;
      // Every other format setting survives the change of game.
      plan.format = format;
    },
    'builder-toggle'(_: { field: 'requireApproval' }, { plan }) {
      plan.requireApproval = !plan.requireApproval;
    },
  },
  changes: {
    'builder-cap'(_, { plan }, control) {
      // `??` rather than `||`, because a typed 0 is valid and means no cap. If no number can be
      // read, the previous cap stays.
      plan.playerCap = typedNumber(control) ?? plan.playerCap;
    },
  },
  inputs: {
    'builder-text'({ field, value }: Entered & { field: 'name' | 'startsDate' | 'startsTime' }, wizard) {
      wizard.plan[field] = value;
      // The service's messages were about the old value of this field. Those about other fields
      // still apply, so just this one is named.
      withdrawFieldErrors(wizard, [field]);
    },
  },
});

/**
 * Messages about the name from a refused creation, which `createTournament` puts into
 * `fieldErrors`. The text field shows the first one, while the step reports them all as its
 * problems.
 */
const nameProblems = ({ fieldErrors }: Wizard) =>
  fieldErrors.filter(({ field }) => field === 'name').map(({ message }) => message);

/**
 * The placeholder of the name is the default that `newTournamentBody` sends if the name is left
 * blank, so the user sees it beforehand.
 */
function draw(wizard: Wizard): Markup {
  const { gameType, name, startsDate, startsTime, requireApproval, playerCap } = wizard.plan;
  return panel(
    { title: 'Tournament Basics', key: 'basics', className: 'qlmr-tn-section' },
    html`
      <div class="qlmr-tn-wizard__fields">
        ${choice({
          name: 'game',
          label: 'Game',
          className: 'qlmr-tn-wizard__wide qlmr-tn-wizard__games',
          options: gameChoices(),
          value: gameType,
          on: (game) => on.action('builder-game', { game }),
        })}
        ${textField({
          name: 'name',
          id: 'tn-b-name',
          label: 'Tournament name',
          className: 'qlmr-tn-wizard__wide',
          value: name,
          on: on.input('builder-text', { field: 'name' }),
          error: nameProblems(wizard)[0],
          control: { maxlength: 60, placeholder: usualName(wizard.plan), autocomplete: 'off' },
        })}
        ${textField({
          name: 'date',
          id: 'tn-b-date',
          label: 'Date',
          type: 'date',
          value: startsDate,
          on: on.input('builder-text', { field: 'startsDate' }),
          // The date is required once a time is set.
          control: { required: startsTime !== '' },
        })}
        ${textField({ name: 'time', id: 'tn-b-time', label: 'Time', type: 'time', value: startsTime, on: on.input('builder-text', { field: 'startsTime' }) })}
        ${drawHost(wizard)}
        ${numberField({
          name: 'player-cap',
          label: 'Player cap',
          value: playerCap,
          min: 0,
          max: PLAYER_CAP_MAX,
          step: (delta) => on.action('builder-stepper', { field: 'playerCap', delta, min: 0 }),
          on: on.change('builder-cap'),
          hint: '0 = no cap',
        })}
        ${toggle({
          name: 'require-approval',
          label: 'Require approval to join',
          className: 'qlmr-tn-wizard__wide',
          isOn: requireApproval,
          on: on.action('builder-toggle', { field: 'requireApproval' }),
          hint: 'Players must be approved by the organizer.',
        })}
      </div>`,
  );
}

/**
 * Shows either the search or the chosen shop. If the console belongs to a shop, the name has no
 * Clear button, so the host can't be removed here.
 */
function drawHost(wizard: Wizard): Markup {
  const { console, plan } = wizard;
  if (!plan.shop) return drawShopSearch(shopSearch(wizard), 'tn-b-shop', 'Hosted at (optional)');
  return html`
    <div class="qlmr-field" data-key="host">
      <span class="qlmr-field__label">Hosted at</span>
      <div class="qlmr-tn-chips">
        ${pill(plan.shop.name)}
        ${!console.host.shop && button('Clear', { size: 'sm', on: on.action('builder-shop-clear') })}
      </div>
    </div>`;
}

export const basics: WizardStep = {
  label: 'Basics',
  problems: nameProblems,
  draw,
  on: [on, pieceEvents(shopSearchEvents, shopSearch)],
};
