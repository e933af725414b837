/*
 * Lets the host choose which overlay elements viewers see, through presets, single toggles and
 * saved presets of their own, and preview the result. The panels pass nothing to each other: each
 * reads what it needs from the overlay preferences store and calls the store's actions, so a
 * change in one shows up in the others. Only the typed preset name and whether the preview is open
 * are kept in components.
 */
import { useState } from 'react';
import { Link } from 'react-router';
import { OVERLAY_PRESET_WIDGETS } from '#shared/broadcast/overlay-widgets';
import { countText } from '#shared/lib/texts';
import { Switch } from '../../core/kit/fields/switch';
import { TextField } from '../../core/kit/fields/text-field';
import { Panel } from '../../core/kit/layout/panel';
import { SectionHeading } from '../../core/kit/layout/section-heading';
import { initialOf } from '../../core/kit/portraits/initial';
import { OverlayPlayerPanels } from './overlay-player-panels';
import { useOverlayPrefsStore } from './overlay-prefs-store';
import {
  ALL_OVERLAY_WIDGETS,
  BUILTIN_OVERLAY_PRESETS,
  OVERLAY_PRESET_INFO,
  OVERLAY_WIDGET_ICONS,
  OVERLAY_WIDGET_LABELS,
} from './overlay-tables';
import { useBroadcastState } from './use-broadcast-state';
import './host-dashboard-page.css';

/** Settings of the overlay that viewers see on top of the cameras. */
export function HostDashboardPage() {
  return (
    <main className="qlmr-page" data-pillar="arena">
      <SectionHeading
        actions={
          <Link className="qlmr-btn" to="/">
            Back to Home
          </Link>
        }
      >
        Host Dashboard
      </SectionHeading>
      <div className="qlmr-host">
        <div>
          <OverlayPanel />
          <PresetsPanel />
          <ElementsPanel />
        </div>
        <div>
          <PreviewPanel />
          <CurrentLayoutPanel />
          <SavePresetPanel />
          <SavedPresetsPanel />
        </div>
      </div>
    </main>
  );
}

/**
 * The master switch works apart from the choice of elements: while it is off,
 * `OverlayPlayerPanels` renders nothing, whichever elements are chosen.
 */
function OverlayPanel() {
  const isOverlayVisible = useOverlayPrefsStore((store) => store.isOverlayVisible);
  return (
    <Panel>
      <Switch
        label="Overlay"
        hint="Master toggle for all overlay elements"
        checked={isOverlayVisible}
        onChange={useOverlayPrefsStore.getState().setOverlayVisible}
      />
    </Panel>
  );
}

/**
 * Marks the active preset as pressed. The number on each button comes from the fixed preset table,
 * so toggling single elements doesn't change it.
 */
function PresetsPanel() {
  const activeLayout = useOverlayPrefsStore((store) => store.activeLayout);
  return (
    <Panel title="Layout Presets">
      <div className="qlmr-host__presets">
        {BUILTIN_OVERLAY_PRESETS.map((preset) => (
          <button
            key={preset}
            type="button"
            className="qlmr-btn"
            aria-pressed={preset === activeLayout}
            onClick={() => useOverlayPrefsStore.getState().applyPreset(preset)}
          >
            <strong>{OVERLAY_PRESET_INFO[preset].name}</strong>{' '}
            <span>{OVERLAY_PRESET_INFO[preset].description}</span>{' '}
            <small>{countText(OVERLAY_PRESET_WIDGETS[preset].length, 'element')}</small>
          </button>
        ))}
      </div>
    </Panel>
  );
}

/**
 * One toggle per widget, pressed while the widget is in the set of visible elements. The badge is
 * hidden from assistive technology, which leaves the label as the name of the button.
 */
function ElementsPanel() {
  // The store compares this set by identity, so the panel is rendered again only when an action
  // puts a new set in its place; changing the old one would go unnoticed.
  const elements = useOverlayPrefsStore((store) => store.visibleElements);
  const { toggleElement } = useOverlayPrefsStore.getState();
  return (
    <Panel title="Elements" helper={`${elements.size}/${ALL_OVERLAY_WIDGETS.length} active`}>
      <div className="qlmr-host__elements">
        {ALL_OVERLAY_WIDGETS.map((widget) => (
          <button
            key={widget}
            type="button"
            className="qlmr-btn"
            aria-pressed={elements.has(widget)}
            onClick={() => toggleElement(widget)}
          >
            <span className="qlmr-badge" aria-hidden="true">
              {initialOf(OVERLAY_WIDGET_ICONS[widget])}
            </span>
            {OVERLAY_WIDGET_LABELS[widget]}
          </button>
        ))}
      </div>
    </Panel>
  );
}

/**
 * Renders the same overlay component as the broadcast page, with the state of the current match
 * or, without one, the placeholders.
 */
function PreviewPanel() {
  // Called even while the preview is hidden, so the latest state is at hand when it is shown.
  const onAir = useBroadcastState();
  // Hiding unmounts the overlay, so what its components keep, such as the start of the clock and
  // the portraits that failed, begins afresh at the next Show.
  const [isShown, setShown] = useState(false);
  return (
    <Panel
      title="Preview"
      actions={
        <button
          type="button"
          className="qlmr-btn qlmr-btn--ghost qlmr-btn--sm"
          onClick={() => setShown(!isShown)}
        >
          {isShown ? 'Hide' : 'Show'}
        </button>
      }
    >
      {isShown ? (
        <div className="qlmr-host__preview">
          Game View
          <OverlayPlayerPanels {...onAir} />
        </div>
      ) : (
        <p>Click Show to preview overlay layout</p>
      )}
    </Panel>
  );
}

/**
 * Combines the name of the active layout with the live number of elements, which can differ from
 * the number on the preset's button. `OVERLAY_PRESET_INFO` needs an entry for each possible
 * layout, because reading the name of a missing one would throw.
 */
function CurrentLayoutPanel() {
  const activeLayout = useOverlayPrefsStore((store) => store.activeLayout);
  // Selecting the size instead of the set spares a render when the elements change but their
  // number doesn't.
  const count = useOverlayPrefsStore((store) => store.visibleElements.size);
  return (
    <Panel title="Current Layout">
      <p className="qlmr-host__layout" data-layout={activeLayout}>
        <strong>{OVERLAY_PRESET_INFO[activeLayout].name}</strong> {countText(count, 'element')} visible
      </p>
    </Panel>
  );
}

/**
 * Saves under the typed name without outer spaces: "  Finals " becomes "Finals". A blank name
 * disables the submit button, which also keeps the Enter key from submitting the form.
 */
function SavePresetPanel() {
  const [name, setName] = useState('');
  const trimmed = name.trim();
  const save = () => {
    useOverlayPrefsStore.getState().saveCustomPreset(trimmed);
    // The field is controlled, so it empties only through this state. That also disables the
    // button until another name is typed.
    setName('');
  };
  return (
    <Panel title="Save Custom Preset">
      <form className="qlmr-host__save" action={save}>
        <TextField label="Preset name" placeholder="Preset name" value={name} onChange={setName} />
        <button type="submit" className="qlmr-btn qlmr-btn--primary" disabled={trimmed === ''}>
          Save
        </button>
      </form>
    </Panel>
  );
}

/**
 * Lists the host's own presets, each with a button to load and one to delete it. Both work by id,
 * so two presets may share a name. The label of the delete button includes the name, since a row
 * of plain "Delete" buttons would sound alike in a screen reader.
 */
function SavedPresetsPanel() {
  const presets = useOverlayPrefsStore((store) => store.customPresets);
  const { loadCustomPreset, deleteCustomPreset } = useOverlayPrefsStore.getState();
  // Without saved presets the whole panel is left out, title included.
  if (presets.length === 0) return null;
  return (
    <Panel title="Saved Presets">
      <ul className="qlmr-host__saved">
        {presets.map(({ id, name, visibleElements }) => (
          <li key={id}>
            <button type="button" className="qlmr-btn" onClick={() => loadCustomPreset(id)}>
              <span>{name}</span> <small>({countText(visibleElements.length, 'element')})</small>
            </button>
            <button
              type="button"
              className="qlmr-btn"
              data-accent="red"
              aria-label={`Delete ${name}`}
              onClick={() => deleteCustomPreset(id)}
            >
              Delete
            </button>
          </li>
        ))}
      </ul>
    </Panel>
  );
}
