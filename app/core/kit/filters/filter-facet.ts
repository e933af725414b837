interface FacetSpec {
  /** Passed to the callbacks of `FacetChanges`. */
  id: string;
  label: string;
}

export interface FacetOption {
  value: string;
  label?: string;
  count?: number;
}

interface OptionFacetSpec extends FacetSpec {
  /** "enum-search" focuses the search field when the filter opens, for facets with many options. */
  kind: 'enum' | 'enum-search';
  values: readonly FacetOption[];
  /** Only one option can be chosen. */
  single?: boolean;
  /** For `single`: the option that is selected by default. */
  otherwise?: string;
}

interface RangeFacetSpec extends FacetSpec {
  kind: 'range';
  min?: number;
  max?: number;
}

/** Null means no limit. */
export interface NumberRange {
  min: number | null;
  max: number | null;
}

export interface OptionFacet {
  spec: OptionFacetSpec;
  state: { selected: readonly string[] };
}

export interface RangeFacet {
  spec: RangeFacetSpec;
  state: NumberRange;
}

/** A filter with its current state. */
export type FilterFacet = OptionFacet | RangeFacet;

export interface FacetChanges {
  onEnumChange: (id: string, selected: string[]) => void;
  onRangeChange: (id: string, range: NumberRange) => void;
}
