/*
 * Draws the wizard's format step and writes what is entered into the wizard's plan. Dice Throne
 * gets a list of presets and, on request, the fields of the format; other games get a structure
 * and the clock fields. Both views hand the same kind of editor object to the field pieces, so
 * edits of single fields arrive in its change method, which also withdraws the service's errors
 * for them. Picking a preset instead replaces the format and the ban rules in one go.
 */
import { hostRules } from '#modules/kit/frame/host-rules';
import { pageEvents, pieceEvents } from '#modules/kit/frame/page-events';
import { panel } from '#modules/kit/pieces/panel';
import { pill } from '#modules/kit/pieces/pill';
import { choice } from '#modules/tournament-console/choice';
import { formatPreset, formatPresets } from '#modules/tournament-console/host-choices';
import { cardsBannedBy } from '#modules/tournament-console/ruleset/ban-list';
import {
  customizeButton,
  drawClockFields,
  type FormatEditor,
  formatEditorEvents,
  formatFieldEditor,
} from '#modules/tournament-console/ruleset/format-editor';
import { unionLists } from '#shared/lib/lists';
import { html, type Markup } from '#shared/lib/markup';
import type { SimpleStructure } from '#shared/tournament/formats/simple-format';
import { isDiceThrone, type Wizard, type WizardStep, withdrawFieldErrors } from './wizard';

const STRUCTURES: { value: SimpleStructure; label: string }[] = [
  { value: 'swiss', label: 'Swiss' },
  { value: 'elimination', label: 'Single elimination' },
];

/**
 * Being a Record, this must have a hint for each structure, or it doesn't compile. The list above
 * has no such check.
 */
const STRUCTURE_HINTS: Record<SimpleStructure, string> = {
  swiss: 'Everyone plays every round and is paired against players with a similar record.',
  elimination: 'One loss and a player is out.',
};

const presetChoices = () =>
  formatPresets().map(({ id, displayName, summary, badges }) => ({
    value: id,
    label: html`
    <span class="qlmr-tn-preset">
      <strong>${displayName}</strong>
      <span>${summary}</span>
      <span class="qlmr-tn-chips">${badges.map((badge) => pill(badge))}</span>
    </span>`,
  }));

function formatEditor(wizard: Wizard): FormatEditor {
  const { plan, fieldErrors } = wizard;
  return {
    place: 'builder',
    format: plan.format,
    gameType: plan.gameType,
    // Errors of the field 'name' are about the tournament's name, not about the format.
    fieldErrors: fieldErrors.filter(({ field }) => field !== 'name'),
    isLocked: false,
    // Merges one level deep: a change of { ban: 2 } keeps the other settings, but a nested object
    // among the changes replaces the old one whole. The keys double as the field names of errors,
    // so this change also withdraws an error of 'ban'.
    change(changes) {
      plan.format = { ...plan.format, ...changes };
      withdrawFieldErrors(wizard, Object.keys(changes));
    },
  };
}

const on = pageEvents<Wizard>()({
  actions: {
    'builder-toggle-customize'(_, wizard) {
      wizard.isCustomizing = !wizard.isCustomizing;
    },
    'builder-pick-preset'({ preset: id }: { preset: string }, wizard) {
      const preset = formatPreset(id);
      if (!preset) return;
      const { plan } = wizard;
      const rules = hostRules.defaultCardRules(preset.id);
      // The rules are replaced, but the cards they ban are added to the cards already in the list.
      const cards = unionLists(plan.banList.cards, rules.flatMap(cardsBannedBy));
      const { rules: text = '' } = plan.format;
      // Has to be worked out before plan.format is replaced, since it compares with the preset
      // that is still current. Blank text and that preset's own rules give way to the rules of the
      // new preset; other text, such as 'No coffee on the mats.', is carried over.
      const isOwnText = text.trim() !== '' && text !== formatPreset(plan.format.preset)?.config.rules;
      // Cloned, so that the plan shares no nested objects with the preset.
      plan.format = { ...structuredClone(preset.config), ...(isOwnText && { rules: text }) };
      plan.banList = { ...plan.banList, rules, cards };
      wizard.fieldErrors = [];
    },
    'builder-set'({ value }: { field: 'simpleStructure'; value: SimpleStructure }, { plan }) {
      plan.simpleStructure = value;
    },
  },
});

function drawBuilder(wizard: Wizard): Markup {
  const { plan, isCustomizing } = wizard;
  return panel(
    {
      title: 'Format Builder',
      key: 'format',
      className: 'qlmr-tn-section',
      actions: customizeButton(isCustomizing, on.action('builder-toggle-customize')),
    },
    html`
      ${choice({
        name: 'preset',
        label: 'Format',
        className: 'qlmr-tn-presets',
        options: presetChoices(),
        value: plan.format.preset,
        on: (preset) => on.action('builder-pick-preset', { preset }),
      })}
      ${isCustomizing && formatFieldEditor(formatEditor(wizard))}`,
  );
}

/**
 * The structure has its own place in the plan, whereas the clock fields write to plan.format, as
 * they do for Dice Throne.
 */
function drawSimple(wizard: Wizard): Markup {
  const { simpleStructure } = wizard.plan;
  return panel(
    { title: 'Format', key: 'simple-format', className: 'qlmr-tn-section' },
    html`
      <div class="qlmr-tn-wizard__fields">
        ${choice({
          name: 'structure',
          label: 'Structure',
          className: 'qlmr-tn-wizard__wide',
          options: STRUCTURES,
          value: simpleStructure,
          on: (value) => on.action('builder-set', { field: 'simpleStructure', value }),
          hint: STRUCTURE_HINTS[simpleStructure],
        })}
        ${drawClockFields(formatEditor(wizard))}
      </div>`,
  );
}

export const format: WizardStep = {
  label: 'Format',
  // Only client-side validation: errors of the service are checked again by the next attempt to create the tournament.
  problems: (wizard) =>
    isDiceThrone(wizard)
      ? hostRules.validateFormatConfig(wizard.plan.format).errors.map(({ message }) => message)
      : [],
  // Decided on each draw, because the game can change while the wizard is open.
  draw: (wizard) => (isDiceThrone(wizard) ? drawBuilder(wizard) : drawSimple(wizard)),
  on: [on, pieceEvents(formatEditorEvents, formatEditor)],
};
