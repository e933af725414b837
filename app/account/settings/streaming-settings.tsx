/*
 * Lets the player open the broadcast window and choose what it shows. The window is controlled
 * through useBroadcastWindow, while the overlay choices are read from and written to the overlay
 * preferences store. No choice is held in this component, so a change reaches the controls by way
 * of the store and a new render.
 */
import { OverlayPreset, OverlayWidget } from '#shared/broadcast/overlay-widgets';
import { capitalize } from '#shared/lib/texts';
import { ChoiceChips } from '../../core/kit/choices/choice-chips';
import { BROADCAST_WINDOW_SIZES, useBroadcastWindow } from '../../game/broadcast/broadcast-window';
import { useOverlayPrefsStore } from '../../game/broadcast/overlay-prefs-store';
import { SettingsRow, SettingsSection, SettingsSwitch } from './settings-frame';
import './streaming-settings.css';

/** Larger sizes than 1080 lines aren't offered, because most streaming software doesn't capture them. */
const SIZES = BROADCAST_WINDOW_SIZES.filter(({ height }) => height <= 1080).toReversed();

/**
 * The values are handed to applyPreset unchanged, and the chip whose value equals activeLayout is
 * the selected one.
 */
const SETTINGS_OVERLAY_PRESETS = [
  { value: OverlayPreset.FULL_STATS, label: 'Full Stats' },
  { value: OverlayPreset.CLEAN_VIEW, label: 'Clean' },
  { value: OverlayPreset.REPLAY_VIEW, label: 'Replay' },
];

/** "player_stats" → "Player Stats". */
const widgetLabel = (widget: OverlayWidget) => widget.split('_').map(capitalize).join(' ');

/**
 * While the window is open, the close button replaces the size buttons, so another size can only
 * be picked after closing it. The element checkboxes stay usable when the master switch is off.
 */
export function StreamingSettings() {
  const { isOpen, open, close } = useBroadcastWindow();
  const { activeLayout, isOverlayVisible, visibleElements } = useOverlayPrefsStore();
  // The actions are taken from the store's state directly, since only the values above have to
  // cause a new render. toggleElement gets just the widget and no checked state, so the store
  // works out the new state from its own set.
  const { applyPreset, setOverlayVisible, toggleElement } = useOverlayPrefsStore.getState();
  return (
    <SettingsSection
      id="streaming"
      title="Streaming (OBS / Streamlabs)"
      desc="A clean window with your camera and overlays, ready for Window Capture."
      icon="broadcast"
    >
      <SettingsRow
        icon="broadcast"
        label="Broadcast Window"
        desc="Add a Window Capture source in OBS and pick “Quillmoor — Broadcast”."
      >
        {isOpen ? (
          <button type="button" className="qlmr-btn" onClick={() => void close()}>
            Close Window
          </button>
        ) : (
          SIZES.map(({ label, width, height }) => (
            <button key={label} type="button" className="qlmr-btn" onClick={() => void open(width, height)}>
              {label}
            </button>
          ))
        )}
      </SettingsRow>
      <SettingsRow icon="grid" label="Overlay Preset" desc="What the broadcast window shows." stack>
        <ChoiceChips options={SETTINGS_OVERLAY_PRESETS} value={activeLayout} onChange={applyPreset} />
      </SettingsRow>
      <SettingsRow icon="eye" label="Show Overlays" desc="Master switch for every element below.">
        <SettingsSwitch label="Show overlays" checked={isOverlayVisible} onChange={setOverlayVisible} />
      </SettingsRow>
      <SettingsRow icon="list" label="Overlay Elements" desc="Pick what appears on the broadcast." stack>
        <div className="qlmr-overlay-elements">
          {Object.values(OverlayWidget).map((widget) => (
            <label key={widget}>
              <input
                type="checkbox"
                checked={visibleElements.has(widget)}
                onChange={() => toggleElement(widget)}
              />
              {widgetLabel(widget)}
            </label>
          ))}
        </div>
      </SettingsRow>
    </SettingsSection>
  );
}
