import { Link } from 'react-router';

/** A link to the player's collection. */
export const AddOwnedHeroes = () => (
  <Link className="qlmr-btn qlmr-btn--sm" to="/profile">
    + Add Owned Characters
  </Link>
);
