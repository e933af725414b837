import type { FacetChanges, FilterFacet, RangeFacet } from './filter-facet';
import type { OpenState } from './filter-popover';
import { OptionFilter } from './option-filter';
import { RangeFilter } from './range-filter';

type FilterButtonProps = FilterFacet & FacetChanges & OpenState;

/**
 * A named type guard is needed because TypeScript doesn't narrow the whole props object by
 * `spec.kind`, which is one level down.
 */
const isRange = (props: FilterButtonProps): props is FilterButtonProps & RangeFacet =>
  props.spec.kind === 'range';

export function FilterButton(props: FilterButtonProps) {
  return isRange(props) ? <RangeFilter {...props} /> : <OptionFilter {...props} />;
}
