/*
 * Combines the production tools into one collapsible panel with tabs, shown to those with
 * production access. The game state is read from the store and handed to the tabs that need it;
 * markers and log read their own data, which is requested when their tab is opened. Closing the
 * panel or changing tabs hides content without unmounting it.
 */
import { Activity, type ReactElement, useId, useState } from 'react';
import { Tabs } from '../../core/kit/choices/tabs';
import { useGameStore } from '../session/game-store';
import { EffectBoard } from './effect-board';
import { GameControls } from './game-controls';
import { MatchLog } from './match-log';
import { ReplayMarkers } from './replay-markers';
import './production-panel.css';

const TABS = [
  { value: 'controls', label: 'Game' },
  { value: 'animations', label: 'VFX Board' },
  { value: 'markers', label: 'Markers' },
  { value: 'log', label: 'Log' },
] as const;

/**
 * Derived from `TABS`, so a new tab doesn't compile until `contents` has an entry for it.
 */
type ProductionTab = (typeof TABS)[number]['value'];

/** Tools for the host, and for the announcers they name, to correct and comment a running match. */
export function ProductionPanel() {
  const gameState = useGameStore((store) => store.gameState);
  // Evaluated in the selector, so the panel appears or disappears when access changes during the
  // match.
  const mayProduce = useGameStore((store) => store.hasProductionAccess());
  const [isOpen, setOpen] = useState(true);
  const [tab, setTab] = useState<ProductionTab>('controls');
  const bodyId = useId();
  // Has to stay below the hooks, which React requires to run in the same order on each render.
  if (!gameState || !mayProduce) return null;

  // Markers and log are requested on each change to their tab, so they are fresh on opening.
  // Collapsing and reopening the panel requests nothing.
  function choose(next: ProductionTab): void {
    setTab(next);
    if (next === 'markers') useGameStore.getState().refreshMarkers();
    if (next === 'log') useGameStore.getState().hostRefreshLog();
  }

  // All four are created on each render, but `MatchLog` is memoized without props and so skips
  // renders caused by the game state.
  const contents: Readonly<Record<ProductionTab, ReactElement>> = {
    controls: <GameControls gameState={gameState} />,
    animations: <EffectBoard players={gameState.players} />,
    markers: <ReplayMarkers />,
    log: <MatchLog />,
  };

  // `Activity` keeps the state and DOM of hidden content but stops its effects. The outer one
  // serves the collapsed panel, the inner ones the tabs not chosen.
  return (
    <section className="qlmr-production" aria-label="Production">
      <button
        type="button"
        className="qlmr-production__head"
        aria-expanded={isOpen}
        aria-controls={bodyId}
        onClick={() => setOpen(!isOpen)}
      >
        Production Controls <span aria-hidden="true">{isOpen ? '-' : '+'}</span>
      </button>
      {/* Hidden instead of unmounted, to keep text that the host has begun to type. */}
      <Activity mode={isOpen ? 'visible' : 'hidden'}>
        <div id={bodyId} className="qlmr-production__body">
          <Tabs name="production" label="Production" tabs={TABS} value={tab} onChange={choose}>
            {TABS.map(({ value }) => (
              <Activity key={value} mode={value === tab ? 'visible' : 'hidden'}>
                <div className="qlmr-production__tab">{contents[value]}</div>
              </Activity>
            ))}
          </Tabs>
        </div>
      </Activity>
    </section>
  );
}
