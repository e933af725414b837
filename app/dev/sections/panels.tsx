/*
 * Shows the panel with its header parts, in the accents of the pillars, and in edge cases: no
 * header, no body, and a title long enough to compete with its action for room. A step may be a
 * number or a letter.
 */
import { PILLARS } from '#shared/navigation/pillars';
import { Panel } from '../../core/kit/layout/panel';

/**
 * Gives the interactive panels a click handler that does nothing, since there is nowhere for them
 * to lead.
 */
const ignore = () => {};

export function Panels() {
  return (
    <>
      <Panel
        step={1}
        eyebrow="Game"
        title="Select a game"
        helper="Only installed packs can be played"
        accent="arena"
        actions={
          <button type="button" className="qlmr-btn qlmr-btn--sm">
            Manage packs
          </button>
        }
      >
        <p>Choose which game you want to play in this lobby.</p>
      </Panel>
      <div className="kit-page__grid">
        {[...PILLARS, 'neutral' as const].map((accent) => (
          <Panel key={accent} title={accent} accent={accent} interactive onClick={ignore}>
            <p>Lifts under the pointer.</p>
          </Panel>
        ))}
        <Panel padding="lg">Without a header</Panel>
      </div>
      <Panel
        title="A very long title that has to give way to the actions at its right, whatever it says about the panel"
        padding="sm"
        step="A"
        actions={
          <button type="button" className="qlmr-btn qlmr-btn--sm">
            Stays whole
          </button>
        }
      />
    </>
  );
}
