import { type KeyboardEvent, type ReactNode, useEffect, useRef } from 'react';
import { moveFocus } from '../../dom/arrow-focus';
import './tabs.css';

interface TabsProps<Value extends string> {
  /** Makes the ids of the parts unique in the page. */
  name: string;
  label: string;
  tabs: readonly { value: Value; label: string; count?: number }[];
  value: Value;
  onChange: (value: Value) => void;
  /** What the chosen tab shows. */
  children: ReactNode;
}

/** The sections of a page, of which one is shown. */
export function Tabs<Value extends string>({
  name,
  label,
  tabs,
  value,
  onChange,
  children,
}: TabsProps<Value>) {
  const tabId = `${name}-tab-${value}`;
  const panelId = `${name}-panel-${value}`;
  const chosen = useRef<HTMLButtonElement>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the value tells which tab it is.
  useEffect(() => (chosen.current ? keepInBar(chosen.current) : undefined), [value]);
  return (
    <>
      <div className="qlmr-tabs__bar" role="tablist" aria-label={label} onKeyDown={chooseByArrow}>
        {tabs.map((tab) => {
          const isChosen = tab.value === value;
          return (
            <button
              key={tab.value}
              ref={isChosen ? chosen : undefined}
              type="button"
              id={`${name}-tab-${tab.value}`}
              className="qlmr-tabs__tab"
              role="tab"
              aria-selected={isChosen}
              aria-controls={isChosen ? panelId : undefined}
              tabIndex={isChosen ? 0 : -1}
              onClick={() => onChange(tab.value)}
            >
              {tab.label} {tab.count !== undefined && <span className="qlmr-badge">{tab.count}</span>}
            </button>
          );
        })}
      </div>
      <div id={panelId} role="tabpanel" aria-labelledby={tabId}>
        {children}
      </div>
    </>
  );
}

/** So much of the next tab shows beside the chosen one, to tell that there is more. */
const PEEK_PX = 40;

/** Scrolls a bar that is too narrow to a tab, whenever one of the two changes its size, and leaves the page alone. */
function keepInBar(tab: HTMLElement): (() => void) | undefined {
  const bar = tab.parentElement;
  if (!bar) return;
  const show = () => {
    const [inner, outer] = [tab.getBoundingClientRect(), bar.getBoundingClientRect()];
    const before = inner.left - PEEK_PX - outer.left;
    const behind = inner.right + PEEK_PX - outer.right;
    if (before < 0) bar.scrollLeft += before;
    else if (behind > 0) bar.scrollLeft += behind;
  };
  show();
  const sizes = new ResizeObserver(show);
  sizes.observe(bar);
  sizes.observe(tab);
  return () => sizes.disconnect();
}

/** The choice follows the focus. */
function chooseByArrow(event: KeyboardEvent<HTMLElement>): void {
  if (event.key === 'ArrowLeft' || event.key === 'ArrowRight') moveFocus(event, '[role="tab"]')?.click();
}
