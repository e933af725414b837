interface FacetSpec {
  /** Names the facet in every change. */
  id: string;
  label: string;
}

export interface FacetOption {
  value: string;
  label?: string;
  count?: number;
}

interface OptionFacetSpec extends FacetSpec {
  /** "enum-search" opens on its search box, for facets with many options. */
  kind: 'enum' | 'enum-search';
  values: readonly FacetOption[];
  /** One choice in place of any number. */
  single?: boolean;
  /** The option of a single choice that holds as long as none was made. */
  otherwise?: string;
}

interface RangeFacetSpec extends FacetSpec {
  kind: 'range';
  min?: number;
  max?: number;
}

/** Null is no bound. */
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

/** What can be narrowed down, and how it is. */
export type FilterFacet = OptionFacet | RangeFacet;

export interface FacetChanges {
  onEnumChange: (id: string, selected: string[]) => void;
  onRangeChange: (id: string, range: NumberRange) => void;
}
