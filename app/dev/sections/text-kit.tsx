/*
 * Puts two versions of the same samples side by side for comparison: React components, and markup
 * drawn by mountSamples into a bare element. The two halves share no state, so switching a tab on
 * one side leaves the other as it is. Texts and order are kept alike by hand, so a change to one
 * side needs the same change in the other.
 */
import { useId, useState } from 'react';
import { useModuleHost } from '../../core/dom/use-module-host';
import { ListRow } from '../../core/kit/cards/list-row';
import { SegmentedControl } from '../../core/kit/choices/segmented-control';
import { Tabs } from '../../core/kit/choices/tabs';
import { SearchField } from '../../core/kit/fields/search-field';
import { SelectField } from '../../core/kit/fields/select-field';
import { Switch } from '../../core/kit/fields/switch';
import { TextField } from '../../core/kit/fields/text-field';
import { Icon } from '../../core/kit/icons/icon';
import { Panel } from '../../core/kit/layout/panel';
import { SectionHeading } from '../../core/kit/layout/section-heading';
import { EmptyState } from '../../core/kit/notices/empty-state';
import { FailedState } from '../../core/kit/notices/failed-state';
import { FormMessage } from '../../core/kit/notices/form-message';
import { LoadingLine } from '../../core/kit/notices/loading-line';
import { Skeleton } from '../../core/kit/notices/skeleton';
import { ConfirmDialog } from '../../core/kit/overlays/confirm-dialog';
import { StatTile } from '../../core/kit/tiles/stat-tile';
import { mountSamples } from './text-kit-module';

/** The React components on the left and the page modules' versions on the right. */
export function TextKit() {
  // Handed to the module for its element ids, since code outside React cannot call useId itself.
  const prefix = useId();
  // The arrow function returns what mountSamples returns, which passes the closing function on to
  // the hook. The div that takes this ref has no React children, so React does not touch the
  // markup drawn inside it.
  const host = useModuleHost(null, (element) => mountSamples(element, prefix));
  return (
    <div className="kit-page__pair">
      <Components />
      <div ref={host} />
    </div>
  );
}

/**
 * A separate copy of the list in the module. The labels have to match for the two halves to be
 * comparable.
 */
const VIEWS = ['Pairings', 'Standings', 'Bracket'].map((label) => ({ value: label, label }));

/**
 * For fields that show a fixed value. The E-mail field is passed ada@ on each render, whatever is
 * typed. The failed notice uses it as well, so its retry does nothing on this side.
 */
const ignore = () => {};

/**
 * Follows the order of the draw function in mountSamples, so that like stands next to like. Some
 * buttons do less here: Add and Wait have no handler, while the module's open a dialog and run a
 * two-second wait.
 */
function Components() {
  // Names the tabs. It is a different id from the prefix of the module, so the two sets of tabs do
  // not mix.
  const name = useId();
  // Shared by the tabs and the segmented control, which therefore move together. It is a plain
  // string, because the values in VIEWS come out of a map and carry no literal types.
  const [view, setView] = useState('Pairings');
  const [isPublic, setPublic] = useState(true);
  // Set by the Remove button at the bottom. Confirming and cancelling both set it back to false,
  // which unmounts the dialog, and nothing is removed.
  const [isAsking, setAsking] = useState(false);
  return (
    <div>
      <SectionHeading eyebrow="Tournament" subtitle="Round 2 of 4" size="sm" level={3}>
        Friday draft
      </SectionHeading>
      <Tabs name={name} label="View" tabs={VIEWS} value={view} onChange={setView}>
        <p>{view}</p>
      </Tabs>
      <div>
        <SegmentedControl options={VIEWS} value={view} onChange={setView} />
      </div>
      <TextField label="Name" hint="3 to 20 characters" note="optional" value="" onChange={ignore} />
      <TextField label="E-mail" value="ada@" error="This is no e-mail address yet" onChange={ignore} />
      <SelectField label="Format" options={VIEWS} value="Standings" onChange={ignore} />
      <Switch label="Public" hint="Everyone can see it." checked={isPublic} onChange={setPublic} />
      <label className="qlmr-check">
        <input type="checkbox" defaultChecked /> <span>Remember me</span>
      </label>
      <SearchField label="Search players" value="Mar" onChange={ignore} />
      <FormMessage tone="error">Could not save the event.</FormMessage>
      <FormMessage tone="neutral">Saved.</FormMessage>
      <div className="qlmr-statrow">
        <StatTile value={12} label="Players" icon={<Icon name="users" />} />
        <StatTile value={3} label="Waiting" accent="gold" />
      </div>
      <Panel
        title="Players"
        padding="none"
        actions={
          <button type="button" className="qlmr-btn qlmr-btn--sm">
            <Icon name="plus" /> Add
          </button>
        }
      >
        {['Maren', 'Tobin'].map((title) => (
          <ListRow
            key={title}
            date={{ month: 'Jan', day: '14' }}
            title={title}
            meta="The Copper Die"
            right={<span className="qlmr-badge qlmr-badge--green">Paid</span>}
            action={
              <button type="button" className="qlmr-btn qlmr-btn--sm">
                Wait
              </button>
            }
          />
        ))}
      </Panel>
      <EmptyState icon={<Icon name="users" />} title="No players yet">
        Nobody has signed up.
      </EmptyState>
      <FailedState onRetry={ignore}>Could not load the players.</FailedState>
      <LoadingLine />
      <Skeleton count={2} />
      <div className="qlmr-actions">
        <button type="button" className="qlmr-btn qlmr-btn--ghost">
          Cancel
        </button>
        <button type="button" className="qlmr-btn qlmr-btn--danger" onClick={() => setAsking(true)}>
          Remove
        </button>
        <button type="button" className="qlmr-btn qlmr-btn--primary">
          Save
        </button>
      </div>
      {isAsking && (
        <ConfirmDialog
          title="Remove the event?"
          confirmLabel="Remove"
          onConfirm={() => setAsking(false)}
          onCancel={() => setAsking(false)}
        />
      )}
    </div>
  );
}
