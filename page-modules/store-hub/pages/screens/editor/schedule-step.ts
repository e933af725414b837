/*
 * Draws the schedule step of the editor: the saved time slots, a form to add one and the switch
 * for tournament takeovers. The functions here only read the editor state. The controls carry
 * events from `slotEvents` and `editorEvents`, whose handlers receive the user's changes. Slots
 * are saved by requests of their own, whereas the switch shows a value of the draft and waits for
 * publishing.
 */
import { isBusy, outcome } from '#modules/kit/frame/changes';
import { button } from '#modules/kit/pieces/button';
import { selectField, switchField, textField } from '#modules/kit/pieces/fields';
import { failed } from '#modules/kit/pieces/notices';
import { row } from '#modules/kit/pieces/row';
import { btn, empty, skeleton } from '#modules/store-hub/kit/pieces';
import { weekdayChips } from '#modules/store-hub/kit/weekday-chips';
import { findPreset, presetList } from '#modules/store-hub/pages/screens/presets/preset-list';
import { lookLabel } from '#modules/store-hub/pages/screens/screen-looks';
import type { StoreVisit } from '#modules/store-hub/store-page';
import type { SlotRecord } from '#shared/api/screens';
import { slotDaysLabel } from '#shared/displays/weekday-mask';
import { html, type Markup } from '#shared/lib/markup';
import { twoDigits } from '#shared/lib/numbers';
import { OWN_DESIGN, type ScreenEditorState } from './editor';
import { editorEvents } from './editor-events';
import { NEW_SLOT, slotEvents } from './new-slot';

/** "07:05"; "24:00" for the end of the day. */
function timeLabel(minute: number): string {
  // Minute 425 gives 7 and 5. The hour isn't wrapped at 24, so 1440 gives 24 and 0 and stays
  // distinct from minute 0, the start of a day.
  return `${twoDigits(Math.floor(minute / 60))}:${twoDigits(minute % 60)}`;
}

/** Time slots with another design. */
export function scheduleStep(visit: StoreVisit, editor: ScreenEditorState): Markup {
  return html`
    <section class="qlmr-sh-section">
      <h3>Schedule</h3>
      <p class="qlmr-sh-mut">Schedule changes save immediately. Without a slot, the screen shows the design you publish all day.</p>
      ${drawSlots(visit, editor)}
    </section>
    ${drawForm(visit, editor)}
    <section class="qlmr-sh-section">
      ${switchField({
        name: 'takeover',
        label: 'Allow tournament takeovers',
        hint: 'A running tournament may take over this screen. Part of the draft: publish to apply.',
        checked: editor.draft.takeoverAllowed,
        on: editorEvents.change('takeover'),
      })}
    </section>`;
}

/**
 * Handles the two text states of `slots` before using it as a list. The order matters, since a
 * string has a `length` too but no `map`.
 */
function drawSlots(visit: StoreVisit, { slots, screen: { id: sid } }: ScreenEditorState): Markup | Markup[] {
  if (slots === 'loading') return skeleton(2);
  if (slots === 'failed') {
    // The retry runs `loadSlots`, which sets the state back to 'loading' before it asks the
    // server.
    return failed('Could not load the time slots.', slotEvents.action('slots-reload'), 'Try Again');
  }
  if (slots.length === 0) return empty('No time slots. This screen shows its default design all day.');
  return slots.map((slot) => drawSlot(visit, sid, slot));
}

/**
 * Describes a slot by the name of its preset. If it has no preset or the preset can't be found,
 * the label is made from the slot's own theme and layout, which are stored with it.
 */
function drawSlot(visit: StoreVisit, sid: string, slot: SlotRecord): Markup {
  const { id: slid, days, startMin, endMin, presetId } = slot;
  // The id identifies the row, as two slots may have the same days and times.
  return row({
    key: slid,
    title: html`${slotDaysLabel(days)} · ${timeLabel(startMin)}–${timeLabel(endMin)}`,
    meta: findPreset(visit, presetId)?.name ?? lookLabel(slot),
    action: btn('Delete', { small: true, icon: 'trash', on: slotEvents.action('slot-del', { sid, slid }) }),
  });
}

/**
 * Takes all field values from `newSlot`, where the input handlers store them, so drawing the form
 * again keeps what the user has entered.
 */
function drawForm(visit: StoreVisit, { newSlot, draft, screen }: ScreenEditorState): Markup {
  const { days, start, end, design } = newSlot;
  // Until there are presets, the current draft is the only design on offer.
  const presets = presetList(visit).presets ?? [];
  // `novalidate` turns off the browser's own checks, which leaves the messages to `readSlot`. They
  // appear at `outcome`. The form's `sid` records which screen the slot is for, and `changeSlots`
  // compares it with the open editor once the answer is there.
  return html`
    <form class="qlmr-sh-section" novalidate${slotEvents.form('slot', { sid: screen.id })}>
      <h3>Add a time slot</h3>
      ${weekdayChips(days, (day) => slotEvents.action('day', { v: day }))}
      <div class="qlmr-sh-line">
        ${textField({ name: 'slotstart', label: 'From', type: 'time', value: start, on: slotEvents.input('slotstart') })}
        ${textField({ name: 'slotend', label: 'To', type: 'time', value: end, on: slotEvents.input('slotend') })}
        ${selectField({
          name: 'slotdesign',
          label: 'Design',
          value: design,
          options: [
            { value: OWN_DESIGN, label: `Current draft · ${lookLabel(draft)}` },
            ...presets.map(({ id, name }) => ({ value: id, label: `Preset · ${name}` })),
          ],
          on: slotEvents.change('slotdesign'),
        })}
      </div>
      ${outcome(visit, NEW_SLOT)}
      <div>${button('Add Slot', { accent: 'cyan', submits: true, disabled: isBusy(visit, NEW_SLOT) })}</div>
    </form>`;
}
