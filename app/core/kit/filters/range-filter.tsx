/*
 * Shows a filter with a lower and an upper limit. What the fields and the button display is the
 * draft from `useRangeDraft`, which runs ahead of the screen's state while the user types and is
 * reported later.
 */
import { useId } from 'react';
import { finiteOrNull } from '#shared/lib/numbers';
import type { FacetChanges, RangeFacet } from './filter-facet';
import { FilterPopover, type OpenState } from './filter-popover';
import { useRangeDraft } from './use-range-draft';

const BOUNDS = [
  { bound: 'min', label: 'Min' },
  { bound: 'max', label: 'Max' },
] as const;

type RangeFilterProps = RangeFacet & OpenState & Pick<FacetChanges, 'onRangeChange'>;

export function RangeFilter({ spec, state, isOpen, onOpenChange, onRangeChange }: RangeFilterProps) {
  const uid = useId();
  // The hook is used here because the panel is removed on closing, and a pending draft must still
  // be reported then. Each field edits one limit; the hook keeps the other.
  const [draft, edit] = useRangeDraft(state, isOpen, (range) => onRangeChange(spec.id, range));
  // Compared with null because 0 is a real limit. A minimum of 0 counts as 1 on the button, just
  // like both limits together.
  const isBounded = draft.min !== null || draft.max !== null;
  return (
    <FilterPopover
      uid={uid}
      spec={spec}
      count={isBounded ? 1 : 0}
      isOpen={isOpen}
      onOpenChange={onOpenChange}
    >
      <div className="fb-range">
        {BOUNDS.map(({ bound, label }) => (
          <label key={bound} className="qlmr-field">
            <span className="qlmr-field__label">{label}</span>
            <input
              type="number"
              className={`fb-range__${bound}`}
              data-role={`range-${bound}`}
              min={spec.min}
              max={spec.max}
              value={draft[bound] ?? ''}
              onChange={({ target }) => edit({ [bound]: finiteOrNull(target.valueAsNumber) })}
            />
          </label>
        ))}
      </div>
    </FilterPopover>
  );
}
