import { Link } from 'react-router';

/** Where a player's own matches would stand, while there are none. */
export function FirstMatchLink() {
  return (
    <Link className="qlmr-btn qlmr-btn--primary" to="/matchmaking">
      Play your first match
    </Link>
  );
}
