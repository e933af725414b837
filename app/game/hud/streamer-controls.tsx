/*
 * Renders a group of menu items that unfolds to control the broadcast window and its overlay.
 * `useBroadcastWindow` tells whether the window is open and opens or closes it, while the overlay
 * choices go straight to the overlay preferences store. The two are independent, so a preset can
 * be chosen before any window is open.
 */
import { useState } from 'react';
import { OverlayPreset } from '#shared/broadcast/overlay-widgets';
import { classNames } from '#shared/lib/class-names';
import { BROADCAST_WINDOW_SIZES, useBroadcastWindow } from '../broadcast/broadcast-window';
import { useOverlayPrefsStore } from '../broadcast/overlay-prefs-store';
import './streamer-controls.css';

/**
 * Shown as buttons in this order. `preset` is both the React key and the value compared with the
 * active layout, so each may appear only once.
 */
const PRESETS = [
  { preset: OverlayPreset.FULL_STATS, label: 'Full' },
  { preset: OverlayPreset.CLEAN_VIEW, label: 'Clean' },
  { preset: OverlayPreset.REPLAY_VIEW, label: 'Replay' },
] as const;

/** Menu items that open the broadcast window and set up its overlay. */
export function StreamerControls() {
  const { isOpen, open, close } = useBroadcastWindow();
  // Whether the menu is unfolded, which is separate from `isOpen`. Folding it leaves the broadcast
  // running, and the button still reads LIVE.
  const [isShown, setShown] = useState(false);
  // While the window is open, a single close button replaces the size buttons, so choosing another
  // size from here means closing the window first. The sizes are keyed by `label`, which must
  // therefore be unique among them.
  return (
    // biome-ignore lint/a11y/useSemanticElements: a menu may hold groups, but no field sets.
    <div className="qlmr-streamer" role="group" aria-label="Broadcast">
      <button
        type="button"
        role="menuitem"
        className={classNames('qlmr-btn qlmr-btn--opens', isOpen && 'is-live')}
        data-accent={isOpen ? 'red' : undefined}
        aria-expanded={isShown}
        onClick={() => setShown(!isShown)}
      >
        {isOpen ? 'LIVE' : 'Stream'}
      </button>
      {isShown && (
        <>
          <strong>Broadcast Window</strong>
          {isOpen ? (
            <button type="button" role="menuitem" className="qlmr-btn" onClick={close}>
              Close Broadcast Window
            </button>
          ) : (
            BROADCAST_WINDOW_SIZES.map(({ label, width, height }) => (
              <button
                key={label}
                type="button"
                role="menuitem"
                className="qlmr-btn"
                onClick={() => open(width, height)}
              >
                Open {label} ({width}x{height})
              </button>
            ))
          )}
          <OverlayChoices />
          <p>
            Add the broadcast window as a Window Capture source in OBS/Streamlabs. Overlays render on top of
            the camera feed.
          </p>
        </>
      )}
    </div>
  );
}

/**
 * Mounted only while the menu is unfolded. It keeps no state itself: the checked preset and the
 * checkbox both come from the store, so they are still right after the menu has been folded and
 * opened again.
 */
function OverlayChoices() {
  const activeLayout = useOverlayPrefsStore((store) => store.activeLayout);
  const isOverlayVisible = useOverlayPrefsStore((store) => store.isOverlayVisible);
  // The actions are read without subscribing. Only the two values above cause a redraw.
  const { applyPreset, setOverlayVisible } = useOverlayPrefsStore.getState();
  return (
    <>
      <strong>Overlay Preset</strong>
      <div className="qlmr-streamer__presets">
        {PRESETS.map(({ preset, label }) => (
          <button
            key={preset}
            type="button"
            role="menuitemradio"
            className="qlmr-btn qlmr-btn--sm"
            aria-checked={preset === activeLayout}
            onClick={() => applyPreset(preset)}
          >
            {label}
          </button>
        ))}
      </div>
      <label>
        <input
          type="checkbox"
          role="menuitemcheckbox"
          aria-checked={isOverlayVisible}
          checked={isOverlayVisible}
          onChange={({ target }) => setOverlayVisible(target.checked)}
        />
        Show Overlays
      </label>
    </>
  );
}
