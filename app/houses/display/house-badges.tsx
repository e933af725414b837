import { ownValue } from '#shared/lib/records';
import type { HouseRole } from '#shared/permissions/domains';
import { gameShortName } from '../../content/games/game-names';
import './house-badges.css';

const ROLE_TEXTS: Readonly<Record<HouseRole, string>> = {
  OWNER: 'OWNER',
  OFFICER: 'MODERATOR',
  EVENT_ORGANIZER: 'EVENT ORGANIZER',
  MEMBER: 'MEMBER',
};

export function HouseRolePill({ role }: { role: string }) {
  return (
    <span className="qlmr-badge qlmr-house-role" data-role={role}>
      {ownValue(ROLE_TEXTS, role) ?? ROLE_TEXTS.MEMBER}
    </span>
  );
}

interface HouseGameChipsProps {
  games: readonly string[];
  /** The rest is only counted. */
  max?: number;
}

export function HouseGameChips({ games, max = games.length }: HouseGameChipsProps) {
  const left = games.length - max;
  if (games.length === 0) return null;
  return (
    <span className="qlmr-house-chips">
      {games.slice(0, max).map((game) => (
        <span key={game} className="qlmr-badge">
          {gameShortName(game)}
        </span>
      ))}
      {left > 0 && <span className="qlmr-badge">+{left}</span>}
    </span>
  );
}
