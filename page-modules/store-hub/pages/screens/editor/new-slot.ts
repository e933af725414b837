/*
 * Turns the values of the new-slot form into a slot to send, and adds or deletes time slots of a
 * screen on the server as soon as the user asks. The form fields write straight into `newSlot` of
 * the open editor, and `readSlot` reads them back from there when the form is sent. After a
 * successful answer, `changeSlots` adjusts the list that the editor already holds instead of
 * loading it again, but only while the editor still shows the screen that the request was for.
 */
import { changeHandler } from '#modules/kit/frame/changes';
import { broughtBy, sendDelete } from '#modules/kit/frame/host-api';
import type { Sent } from '#modules/kit/frame/page-events';
import { findPreset } from '#modules/store-hub/pages/screens/presets/preset-list';
import { screenPath, showAnew } from '#modules/store-hub/pages/screens/screen-list';
import { type StoreVisit, storeEvents } from '#modules/store-hub/store-page';
import { toastedFailure } from '#modules/store-hub/toasted-failure';
import { errorText } from '#shared/api/refusal';
import { type NewSlot, SlotRecord } from '#shared/api/screens';
import { EVERY_DAY, toggleWeekday } from '#shared/displays/weekday-mask';
import { clockMinutes, MINUTES_PER_DAY } from '#shared/lib/clock-times';
import { isWholeBetween } from '#shared/lib/numbers';
import { currentEditor, loadSlots, OWN_DESIGN, type ScreenEditorState, showSlots } from './editor';

/**
 * The place of the add form's request. The schedule step passes the same value to `outcome` and
 * `isBusy`, so both sides have to agree on it.
 */
export const NEW_SLOT = 'new slot';

/** The time slot to send, or an error text if a value is invalid. */
function readSlot(visit: StoreVisit, { newSlot, draft }: ScreenEditorState): NewSlot | string {
  const { days, start, end, design } = newSlot;
  // A mask of 0 has no day set, and `EVERY_DAY` is the highest one accepted.
  if (!isWholeBetween(days, 1, EVERY_DAY)) return 'Pick at least one day.';
  const [startMin, endMin] = [clockMinutes(start), clockMinutes(end)];
  // Compares with null instead of testing for falsy values, because midnight is minute 0 and a
  // valid time.
  if (startMin === null || endMin === null) return 'Set both times.';
  // An end at midnight means the end of the day, not its start.
  const times = { startMin, endMin: endMin || MINUTES_PER_DAY };
  // An end before the start is accepted: 22:00 to 02:00 gives 1320 and 120. With 00:00 in both
  // fields, the times are 0 and 1440, so the slot covers the whole day and passes too.
  if (times.startMin === times.endMin) return 'The start and end must be different.';
  const preset = findPreset(visit, design);
  // Finding no preset is fine only for `OWN_DESIGN`. The look then comes from the draft.
  if (design !== OWN_DESIGN && !preset) return 'That preset no longer exists.';
  const { theme, layout } = preset ?? draft;
  // The theme and layout are sent even with a preset. For the own design, `preset` is undefined
  // and the spread adds no `presetId`.
  return { days, ...times, theme, layout, ...(preset && { presetId: preset.id }) };
}

interface OfScreen {
  sid: string;
}

interface OfSlot extends OfScreen {
  slid: string;
}

/** Changes the time slots of a screen, if its editor is still open. */
function changeSlots(
  visit: StoreVisit,
  { sid }: OfScreen,
  change: (slots: readonly SlotRecord[]) => SlotRecord[],
) {
  // While the request was running, the user may have closed the editor or opened another screen,
  // whose slots must not be touched.
  const editor = currentEditor(visit);
  if (editor?.screen.id === sid) {
    // Without a loaded list there is nothing to apply the change to, so the slots are fetched from
    // the server.
    if (typeof editor.slots === 'string') void loadSlots(visit, editor);
    else showSlots(visit, editor, change(editor.slots));
  }
  showAnew(visit);
}

const deleteScheduleSlot = changeHandler<OfSlot, StoreVisit>({
  // Contains the slot's id, so that deletions of different slots have different places.
  place: ({ slid }) => `slot ${slid}`,
  ask: () => ({ message: 'Remove this time slot?', yes: 'Remove', danger: true }),
  send: ({ sid, slid }, visit) => sendDelete(visit, screenPath(visit, sid, 'schedules', slid)),
  ...toastedFailure('Could not delete the slot.'),
  reloads: false,
  done(_, visit, slot) {
    changeSlots(visit, slot, (slots) => slots.filter(({ id }) => id !== slot.slid));
  },
});

const addScheduleSlot = changeHandler<Sent & OfScreen, StoreVisit>({
  place: NEW_SLOT,
  send(_, visit) {
    const editor = currentEditor(visit);
    const slot = editor ? readSlot(visit, editor) : '';
    // An invalid form yields the error text of `readSlot` in place of a request, so nothing is
    // posted.
    if (!editor || typeof slot === 'string') return String(slot);
    return visit.api('POST', screenPath(visit, editor.screen.id, 'schedules'), slot);
  },
  failure: ({ status, data }) =>
    status === 409
      ? 'This screen has the most time slots it can hold. Delete one first.'
      : errorText(data, 'Could not add the slot.'),
  reloads: false,
  done(answer, visit, screen) {
    // Adds the record from the answer, not the form values, because deleting the slot later needs
    // its id.
    const slot = broughtBy(answer, SlotRecord);
    if (slot) changeSlots(visit, screen, (slots) => [...slots, slot]);
    visit.toast('ok', 'Time slot added.');
  },
});

export const slotEvents = storeEvents()({
  actions: {
    'slots-reload'(_, visit) {
      const editor = currentEditor(visit);
      return editor && loadSlots(visit, editor);
    },
    day({ v }: { v: string }, visit) {
      const editor = currentEditor(visit);
      // Action parameters arrive as strings, hence the conversion.
      if (editor) editor.newSlot.days = toggleWeekday(editor.newSlot.days, Number(v));
    },
    'slot-del': deleteScheduleSlot,
  },
  inputs: {
    slotstart({ value }, visit) {
      const editor = currentEditor(visit);
      if (editor) editor.newSlot.start = value;
    },
    slotend({ value }, visit) {
      const editor = currentEditor(visit);
      if (editor) editor.newSlot.end = value;
    },
  },
  changes: {
    slotdesign({ value }, visit) {
      const editor = currentEditor(visit);
      if (editor) editor.newSlot.design = value;
    },
  },
  forms: {
    slot: addScheduleSlot,
  },
});
