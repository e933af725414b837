/*
 * Draws the step for prizes and the rules text, and stores both in the wizard's plan. Prize rows
 * are edited through the shared prize list, which hands back a whole new list. The step defines no
 * problems, so it adds nothing to what blocks the Next button or the creation.
 */
import { pageEvents, pieceEvents } from '#modules/kit/frame/page-events';
import { textArea } from '#modules/kit/pieces/fields';
import { panel } from '#modules/kit/pieces/panel';
import {
  drawPrizeList,
  type PrizeEditor,
  prizeListEvents,
} from '#modules/tournament-console/ruleset/prize-list';
import { html, type Markup } from '#shared/lib/markup';
import { cutText } from '#shared/lib/texts';
import { RULES_MAX } from '#shared/tournament/formats/format-validation';
import { isDiceThrone, type Wizard, type WizardStep, withdrawFieldErrors } from './wizard';

function prizeEditor({ plan }: Wizard): PrizeEditor {
  return {
    place: 'builder',
    prizes: plan.prizeRows,
    change(prizes) {
      plan.prizeRows = prizes;
    },
  };
}

const on = pageEvents<Wizard>()({
  inputs: {
    // The text has two homes: the format for Dice Throne, where picking a preset may replace it,
    // and simpleRules for other games. draw must choose by the same test, or the field would show
    // the other text.
    rules({ value }, wizard) {
      const { plan } = wizard;
      // Cut here too, because the field's maxlength limits typing but not values set by a script.
      const rules = cutText(value, RULES_MAX);
      if (isDiceThrone(wizard)) plan.format = { ...plan.format, rules };
      else plan.simpleRules = rules;
      withdrawFieldErrors(wizard, ['rules']);
    },
  },
});

function draw(wizard: Wizard): Markup {
  const { format, simpleRules } = wizard.plan;
  return panel(
    { title: 'Prizes & Rules', key: 'prizes', className: 'qlmr-tn-section' },
    html`
      ${drawPrizeList(prizeEditor(wizard))}
      ${textArea({
        name: 'rules',
        id: 'tn-b-rules',
        label: 'Rules shown to players',
        value: isDiceThrone(wizard) ? format.rules : simpleRules,
        on: on.input('rules'),
        control: { maxlength: RULES_MAX, rows: 4, 'data-field': 'rules' },
      })}`,
  );
}

export const prizes: WizardStep = {
  label: 'Prizes & rules',
  draw,
  on: [on, pieceEvents(prizeListEvents, prizeEditor)],
};
