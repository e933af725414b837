/*
 * Keeps the overlay's settings in a store and mirrors them to device storage. On loading, the
 * stored value is parsed forgivingly and turned into the initial state. Actions that alter
 * settings end in `change`, which updates the state first and then writes the four stored fields
 * as a whole. Preferences reported by `storedPrefs.follow` take the opposite way: they go straight
 * into the state and aren't written again.
 */
import { parse } from 'valibot';
import { storedJson } from '#modules/kit/device/stored-value';
import { OVERLAY_PRESET_WIDGETS, OverlayPreset, OverlayWidget } from '#shared/broadcast/overlay-widgets';
import { newShortId } from '#shared/lib/ids';
import { flag, forgiving, id, list, oneOf, type Read, record, text, withDefault } from '#shared/lib/reading';
import { createDeviceStore } from '../../core/device/device-store';

/**
 * Unknown entries are dropped one by one when read forgivingly: `['timer', 'clock', 3]` becomes
 * `['timer']`.
 */
const widgets = list(oneOf(Object.values(OverlayWidget)));

/**
 * The layout has `custom` as its sole permitted value and also as its fallback. The default id is
 * given as a function, so that it is made per preset and not once for all.
 */
const CustomOverlayPreset = record({
  id: withDefault(id, newShortId),
  name: text,
  layout: oneOf([OverlayPreset.CUSTOM], OverlayPreset.CUSTOM),
  visibleElements: widgets,
});

/**
 * The shape as stored. Each field has its own fallback or is a list, so one bad field doesn't cost
 * the player the others. The default widgets are copied, which keeps the shared preset table out
 * of the result.
 */
const OverlayPrefs = record({
  activeLayout: oneOf(Object.values(OverlayPreset), OverlayPreset.FULL_STATS),
  visibleElements: withDefault(widgets, () => [...OVERLAY_PRESET_WIDGETS.full_stats]),
  customPresets: list(CustomOverlayPreset),
  isOverlayVisible: withDefault(flag, true),
});
type OverlayPrefs = Read<typeof OverlayPrefs>;

/**
 * `forgiving` lets `parse` put defaults in place of invalid parts. Even text that isn't JSON ends
 * in a complete set of preferences.
 */
const storedPrefs = storedJson('device', 'vyr_overlay_prefs', (found) =>
  parse(forgiving(OverlayPrefs), found),
);

/**
 * Differs from the stored shape in one field: JSON has no sets, so the widgets are an array in
 * storage and a set here.
 */
interface OverlayPrefsState extends Omit<OverlayPrefs, 'visibleElements'> {
  /** In the order in which the player switched them on. */
  visibleElements: ReadonlySet<OverlayWidget>;
}

interface OverlayPrefsStore extends OverlayPrefsState {
  /** Only records the layout; `visibleElements` stays as it is. */
  setLayout(layout: OverlayPreset): void;
  applyPreset(preset: OverlayPreset): void;
  toggleElement(widget: OverlayWidget): void;
  setElementVisible(widget: OverlayWidget, isVisible: boolean): void;
  setOverlayVisible(isVisible: boolean): void;
  /** Saves the currently visible elements as a preset. */
  saveCustomPreset(name: string): void;
  deleteCustomPreset(id: string): void;
  loadCustomPreset(id: string): void;
  isElementVisible(widget: OverlayWidget): boolean;
}

/**
 * Used for the first read as well as for followed changes, so both arrive with a real set.
 */
const asState = (prefs: OverlayPrefs): OverlayPrefsState => ({
  ...prefs,
  visibleElements: new Set(prefs.visibleElements),
});

/** Settings of the match overlay, shared by all windows through `localStorage`. */
export const useOverlayPrefsStore = createDeviceStore<OverlayPrefsStore>()((set, get) => {
  // The only way from an action to storage. An action that called `set` directly would be lost on
  // the next load.
  function change(changes: Partial<OverlayPrefsState>): void {
    set(changes);
    // Read after `set`, so the written value contains the new changes along with the untouched
    // fields. Picking the fields by name leaves the store's methods out.
    const { activeLayout, visibleElements, customPresets, isOverlayVisible } = get();
    storedPrefs.write({
      activeLayout,
      visibleElements: [...visibleElements],
      customPresets,
      isOverlayVisible,
    });
  }

  // Changes layout and widgets in one step, so that subscribers don't see a new layout with old
  // widgets. The new set keeps the preset table and saved presets apart from the state.
  function show(activeLayout: OverlayPreset, elements: Iterable<OverlayWidget>): void {
    change({ activeLayout, visibleElements: new Set(elements) });
  }

  return {
    ...asState(storedPrefs.read()),
    setLayout: (activeLayout) => change({ activeLayout }),
    applyPreset: (preset) => show(preset, OVERLAY_PRESET_WIDGETS[preset]),
    // Goes through `setElementVisible`, so a toggle also switches the layout to `custom`.
    toggleElement: (widget) => get().setElementVisible(widget, !get().isElementVisible(widget)),

    setElementVisible(widget, isVisible) {
      // Works on a copy, because a set changed in place would keep its identity and look unchanged
      // to a subscriber that compares references.
      const elements = new Set(get().visibleElements);
      if (isVisible) elements.add(widget);
      else elements.delete(widget);
      // The layout becomes `custom` even if the widget already was as requested.
      show(OverlayPreset.CUSTOM, elements);
    },

    setOverlayVisible: (isOverlayVisible) => change({ isOverlayVisible }),

    saveCustomPreset(name) {
      const { customPresets, visibleElements } = get();
      // Names needn't be unique, since presets are found by id. The widgets are copied as an
      // array, the form in which they are stored.
      const preset = {
        id: newShortId(),
        name,
        layout: OverlayPreset.CUSTOM,
        visibleElements: [...visibleElements],
      };
      change({ customPresets: [...customPresets, preset] });
    },

    // Affects the list alone: widgets shown from the deleted preset stay visible. An unknown id
    // removes nothing.
    deleteCustomPreset: (id) =>
      change({ customPresets: get().customPresets.filter((preset) => preset.id !== id) }),

    loadCustomPreset(id) {
      // An unknown id is ignored, with neither a state change nor a write.
      const preset = get().customPresets.find((saved) => saved.id === id);
      if (preset) show(OverlayPreset.CUSTOM, preset.visibleElements);
    },

    isElementVisible: (widget) => get().visibleElements.has(widget),
  };
});

// Uses `setState` instead of `change`, since `change` would write the value that has just been
// received back to storage.
storedPrefs.follow((prefs) => useOverlayPrefsStore.setState(asState(prefs)));
