/*
 * Shows the search field and the three selects that filter and sort the heroes, and a link to
 * manage the collection. It keeps no state: the current filters come in as props, and each control
 * reports a change of its own field, which the parent has to merge and pass back.
 */
import { Link } from 'react-router';
import { SearchField } from '../../core/kit/fields/search-field';
import type { RosterFilters } from './roster-rules';
import './roster.css';

interface RosterFilterBarProps {
  filters: RosterFilters;
  sets: readonly string[];
  /**
   * Gets just the changed field, for example `{ ownedOnly: true }`.
   */
  onChange: (changes: Partial<RosterFilters>) => void;
}

export function RosterFilterBar({ filters, sets, onChange }: RosterFilterBarProps) {
  // The values of selects are strings, so `ownedOnly` is shown as "true" or "false" and compared
  // with "true" on the way back. For `sort`, everything but "za" becomes "az", which also narrows
  // the string to the permitted type. In `set`, "all" stands for no filter.
  const { search, set, ownedOnly, sort } = filters;
  return (
    <div className="qlmr-roster__filters">
      <SearchField
        label="Search your heroes"
        placeholder="Search your heroes..."
        value={search}
        onChange={(text) => onChange({ search: text })}
      />
      <select
        aria-label="Filter by set"
        value={set}
        onChange={({ target }) => onChange({ set: target.value })}
      >
        <option value="all">All Sets</option>
        {sets.map((name) => (
          <option key={name}>{name}</option>
        ))}
      </select>
      <select
        aria-label="Show heroes"
        value={String(ownedOnly)}
        onChange={({ target }) => onChange({ ownedOnly: target.value === 'true' })}
      >
        <option value="false">All Heroes</option>
        <option value="true">Owned Heroes</option>
      </select>
      <select
        aria-label="Sort heroes"
        value={sort}
        onChange={({ target }) => onChange({ sort: target.value === 'za' ? 'za' : 'az' })}
      >
        <option value="az">Sort: A - Z</option>
        <option value="za">Sort: Z - A</option>
      </select>
      <Link className="qlmr-btn qlmr-btn--ghost" to="/games">
        Manage Collection →
      </Link>
    </div>
  );
}
