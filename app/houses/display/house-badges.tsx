/*
 * Draws two kinds of small badges for a House: the role of a member and the games it plays. Both
 * accept plain strings, so a role is checked against the known ones before it is used.
 */
import { hasOwnKey } from '#shared/lib/records';
import type { HouseRole } from '#shared/permissions/domains';
import { gameShortName } from '../../content/games/game-names';
import './house-badges.css';

/**
 * The shown text can differ from the role's key: OFFICER reads "MODERATOR".
 */
const ROLE_TEXTS: Readonly<Record<HouseRole, string>> = {
  OWNER: 'OWNER',
  OFFICER: 'MODERATOR',
  EVENT_ORGANIZER: 'EVENT ORGANIZER',
  MEMBER: 'MEMBER',
};

export function HouseRolePill({ role }: { role: string }) {
  // An unknown role is shown as MEMBER, in the text as well as in data-role, so styles only meet
  // known values.
  const known = hasOwnKey(ROLE_TEXTS, role) ? role : 'MEMBER';
  return (
    <span className="qlmr-badge qlmr-house-role" data-role={known}>
      {ROLE_TEXTS[known]}
    </span>
  );
}

interface HouseGameChipsProps {
  games: readonly string[];
  /** The number of games to show. The others are only counted. */
  max?: number;
}

export function HouseGameChips({ games, max = games.length }: HouseGameChipsProps) {
  // Five games with a max of 3 give three chips and "+2". Without a max this is 0 and no count
  // appears.
  const left = games.length - max;
  if (games.length === 0) return null;
  return (
    <span className="qlmr-house-chips">
      {games.slice(0, max).map((game) => (
        <span key={game} className="qlmr-house-chip qlmr-badge">
          {gameShortName(game)}
        </span>
      ))}
      {left > 0 && <span className="qlmr-house-chip qlmr-badge">+{left}</span>}
    </span>
  );
}
