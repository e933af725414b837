import { type KeyboardEvent, type ReactNode, type RefObject, useLayoutEffect, useRef } from 'react';
import { keepTabInside } from '../../dom/tab-stops';
import { useOutside } from '../../dom/use-outside';
import { useMenuPlace } from '../menus/use-menu-place';
import type { FilterFacet } from './filter-facet';
import './filter-popover.css';

export interface OpenState {
  isOpen: boolean;
  onOpenChange: (open: boolean) => void;
}

interface FilterPopoverProps extends OpenState {
  /** Prefix of the element ids. Must be unique in the page. */
  uid: string;
  spec: FilterFacet['spec'];
  /** The number of chosen options, shown on the button. */
  count: number;
  /** The selector of the control to focus when the filter opens. Default: the first one. */
  firstControl?: string;
  children: ReactNode;
}

/** The button of a filter, and its panel while it is open. */
export function FilterPopover({
  uid,
  spec,
  count,
  isOpen,
  onOpenChange,
  firstControl,
  children,
}: FilterPopoverProps) {
  const filter = useRef<HTMLDivElement>(null);
  const trigger = useRef<HTMLButtonElement>(null);
  return (
    <div ref={filter} className="fb-filter" data-facet-id={spec.id} data-facet-kind={spec.kind}>
      <button
        ref={trigger}
        type="button"
        id={`fb-trigger-${uid}`}
        className="qlmr-btn qlmr-btn--opens fb-trigger"
        data-role="trigger"
        data-accent={count > 0 ? 'cyan' : undefined}
        aria-haspopup="dialog"
        aria-expanded={isOpen}
        aria-controls={`fb-panel-${uid}`}
        onClick={() => onOpenChange(!isOpen)}
      >
        {spec.label}
        {count > 0 && ` (${count})`}
      </button>
      {isOpen && (
        <FilterPanel
          uid={uid}
          filter={filter}
          trigger={trigger}
          firstControl={firstControl}
          onClose={() => onOpenChange(false)}
        >
          {children}
        </FilterPanel>
      )}
    </div>
  );
}

const GAP_TO_TRIGGER = 6;

interface FilterPanelProps extends Pick<FilterPopoverProps, 'uid' | 'firstControl' | 'children'> {
  filter: RefObject<HTMLElement | null>;
  trigger: RefObject<HTMLElement | null>;
  onClose: () => void;
  /** Required if the text of the trigger doesn't say what is chosen in the panel. */
  label?: string;
}

/** The panel below the trigger. It closes when the user clicks outside of the element `filter`. */
export function FilterPanel({
  uid,
  filter,
  trigger,
  firstControl,
  onClose,
  label,
  children,
}: FilterPanelProps) {
  const panel = useRef<HTMLDivElement>(null);
  const place = useMenuPlace(trigger, panel, 'left', GAP_TO_TRIGGER);

  useLayoutEffect(() => {
    const wanted = firstControl && panel.current?.querySelector<HTMLElement>(firstControl);
    (wanted || panel.current?.querySelector('input'))?.focus();
  }, [firstControl]);

  useOutside('mousedown', [filter], onClose);

  const onKeyDown = (event: KeyboardEvent<HTMLElement>) => {
    if (event.key === 'Tab') keepTabInside(event, event.currentTarget);
    if (event.key !== 'Escape') return;
    event.preventDefault();
    onClose();
    trigger.current?.focus();
  };

  return (
    <div
      ref={panel}
      id={`fb-panel-${uid}`}
      className="fb-panel"
      data-role="panel"
      role="dialog"
      aria-label={label}
      aria-labelledby={label ? undefined : `fb-trigger-${uid}`}
      tabIndex={-1}
      style={place ?? undefined}
      onKeyDown={onKeyDown}
    >
      {children}
    </div>
  );
}
