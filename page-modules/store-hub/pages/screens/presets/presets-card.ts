/*
 * Shows the saved presets and lets the user rename or delete them. Buttons and the rename form
 * pass the preset's id as `pid` to `presetsEvents`. After the service accepts a change, the
 * handlers update the list in `presetList` themselves, since they ask for no reload. The id in
 * `renamed` decides which row is drawn as a form.
 */
import { changeHandler } from '#modules/kit/frame/changes';
import { broughtBy } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import type { Sent } from '#modules/kit/frame/page-events';
import { shopPath } from '#modules/kit/frame/shop-path';
import { button } from '#modules/kit/pieces/button';
import { textField } from '#modules/kit/pieces/fields';
import { failed } from '#modules/kit/pieces/notices';
import { row } from '#modules/kit/pieces/row';
import { btn, card, empty, skeleton } from '#modules/store-hub/kit/pieces';
import { lookLabel } from '#modules/store-hub/pages/screens/screen-looks';
import { type StoreVisit, storeEvents } from '#modules/store-hub/store-page';
import { toastedFailure } from '#modules/store-hub/toasted-failure';
import { PresetRecord } from '#shared/api/screens';
import { SCREEN_NAME_MAX } from '#shared/displays/screen-limits';
import { updateItem } from '#shared/lib/lists';
import { html, type Markup } from '#shared/lib/markup';
import { partOf } from '#shared/lib/reading';
import { findPreset, loadPresets, presetList } from './preset-list';

/**
 * Holds a single id, so at most one row is a form; choosing Rename on another row moves the form
 * there.
 */
const renamed = kept((_: StoreVisit) => ({ id: null as string | null }));

/**
 * Accepts an answer with just some of a preset's fields, which are then merged into the known
 * record.
 */
const PresetPart = partOf(PresetRecord);

interface OfPreset {
  pid: string;
}

const presetPath = (visit: StoreVisit, { pid }: OfPreset) => shopPath(visit.shopId, 'display-presets', pid);

const deletePreset = changeHandler<OfPreset, StoreVisit>({
  place: ({ pid }) => `preset ${pid}`,
  ask: ({ pid }, visit) => ({
    message: `Delete the preset "${findPreset(visit, pid)?.name}"? Schedule slots that used it keep their design.`,
    yes: 'Delete',
    danger: true,
  }),
  send: (preset, visit) => visit.api('DELETE', presetPath(visit, preset)),
  ...toastedFailure('Could not delete the preset.'),
  reloads: false,
  done(_, visit, { pid }) {
    const own = presetList(visit);
    // Optional chaining gives undefined for a list that isn't loaded; `?? null` restores the null
    // that means so.
    own.presets = own.presets?.filter(({ id }) => id !== pid) ?? null;
    visit.toast('ok', 'Preset deleted.');
  },
});

const renamePreset = changeHandler<Sent & OfPreset, StoreVisit>({
  place: ({ pid }) => `preset ${pid}`,
  // Taking `fields` out leaves `preset` with the `pid` that the path needs.
  async send({ fields, ...preset }, visit) {
    const name = fields.text('preset').trim();
    if (name) return visit.api('PATCH', presetPath(visit, preset), { name });
    // A name of spaces alone is empty after trimming. It gets a made-up refusal in the shape of an
    // API answer, and no request is sent.
    return { ok: false, status: 0, data: { error: 'A preset needs a name.' } };
  },
  ...toastedFailure('Could not rename the preset.'),
  reloads: false,
  done(answer, visit, { fields, pid }) {
    const own = presetList(visit);
    // The typed name comes first, so that a name in the answer replaces it. For a typed ' Summer
    // ', the list gets 'Summer' unless the service answers with another name. An answer that can't
    // be read adds nothing.
    const saved = { name: fields.text('preset').trim(), ...broughtBy(answer, PresetPart) };
    own.presets = own.presets && updateItem(own.presets, pid, saved);
    // Turns the form back into a plain row.
    renamed(visit).id = null;
    visit.toast('ok', 'Preset renamed.');
  },
});

export const presetsEvents = storeEvents()({
  actions: {
    'presets-reload': (_, visit) => loadPresets(visit),
    rename({ pid }: OfPreset, visit) {
      renamed(visit).id = pid;
    },
    'rename-cancel'(_, visit) {
      renamed(visit).id = null;
    },
    'preset-del': deletePreset,
  },
  forms: {
    rename: renamePreset,
  },
});

export function presetsCard(visit: StoreVisit): Markup {
  return card(
    html`
      <p class="qlmr-sh-mut">Saved designs you can reuse in a schedule.</p>
      ${drawPresets(visit)}`,
    { title: 'Presets', key: 'presets' },
  );
}

function drawPresets(visit: StoreVisit): Markup | Markup[] {
  const { presets, hasFailed } = presetList(visit);
  // Checked before the list, so a failed reload shows the retry button even if older presets are
  // still kept.
  if (hasFailed) {
    return failed('Presets could not be loaded.', presetsEvents.action('presets-reload'), 'Try Again');
  }
  // Null means not loaded yet, unlike the empty list below, which means that the shop has none.
  if (!presets) return skeleton(2);
  if (presets.length === 0)
    return empty('No presets yet. Save one from a screen’s editor to reuse a design.');
  return presets.map((preset) => {
    const { id: pid, name } = preset;
    if (renamed(visit).id === pid) return drawRenaming(preset);
    return row({
      key: pid,
      title: name,
      meta: lookLabel(preset),
      action: html`
        ${btn('Rename', { small: true, on: presetsEvents.action('rename', { pid }) })}
        ${btn('Delete', { small: true, on: presetsEvents.action('preset-del', { pid }) })}`,
    });
  });
}

function drawRenaming({ id: pid, name }: PresetRecord): Markup {
  return html`
    <form class="qlmr-sh-line" data-key="rename-${pid}"${presetsEvents.form('rename', { pid })}>
      ${presetNameField(name)}
      ${button('Save', { look: 'primary', submits: true })}
      ${btn('Cancel', { on: presetsEvents.action('rename-cancel') })}
    </form>`;
}

/**
 * The field must keep the name 'preset', because `renamePreset` reads it by that name. Without an
 * argument it starts empty.
 */
export function presetNameField(value = ''): Markup {
  return textField({
    name: 'preset',
    label: 'Preset name',
    value,
    control: { maxlength: SCREEN_NAME_MAX, autocomplete: 'off', autofocus: true },
  });
}
