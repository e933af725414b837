import type { KeyboardEvent, ReactNode } from 'react';
import { moveFocus } from '#modules/kit/dom/arrow-focus';
import { keepInView } from '../../dom/keep-in-view';
import { useTopOnChange } from '../../dom/use-top-on-change';
import '#modules/kit/pieces/tabs.css';

interface TabsProps<Value extends string> {
  /** Prefix of the element ids. Must be unique in the page. */
  name: string;
  label: string;
  tabs: readonly { value: Value; label: string; count?: number }[];
  value: Value;
  onChange: (value: Value) => void;
  /** The content of the selected tab. */
  children: ReactNode;
}

/** A tab bar with the panel of the selected tab. */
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
  // Links in the panel may select another tab while the bar is scrolled out of view.
  const bar = useTopOnChange(value, 'nearest');
  return (
    <>
      <div ref={bar} className="qlmr-tabs__bar" role="tablist" aria-label={label} onKeyDown={chooseByArrow}>
        {tabs.map((tab) => {
          const isChosen = tab.value === value;
          return (
            <button
              key={tab.value}
              ref={isChosen ? keepInBar : undefined}
              type="button"
              id={`${name}-tab-${tab.value}`}
              className="qlmr-tabs__tab"
              role="tab"
              aria-selected={isChosen}
              aria-current={isChosen ? 'page' : undefined}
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

/** Scrolls the bar to the selected tab if not all tabs fit. */
function keepInBar(tab: HTMLElement | null) {
  return tab?.parentElement ? keepInView(tab, tab.parentElement) : undefined;
}

/** Moving the focus selects the tab. */
function chooseByArrow(event: KeyboardEvent<HTMLElement>): void {
  if (event.key === 'ArrowLeft' || event.key === 'ArrowRight') moveFocus(event, '[role="tab"]')?.click();
}
