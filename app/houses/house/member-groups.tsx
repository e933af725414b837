/*
 * Filters a roster down to its active members and draws members in sections by role. The sections
 * don't check the status themselves, so a caller passes a list that is already filtered.
 */
import type { ReactNode } from 'react';
import type { HouseMember } from '#shared/api/houses';
import type { HouseRole } from '#shared/permissions/domains';
import { PlayerRow } from '../../social/friends/player-row';
import { HouseRolePill } from '../display/house-badges';
import { useFriendPresenceLookup } from './use-friend-presence';

/**
 * The order here is the order of the sections. `satisfies` rejects unknown roles but doesn't
 * notice a missing one, whose members would then not be shown.
 */
const GROUPS = [
  { role: 'OWNER', title: 'Owner' },
  { role: 'OFFICER', title: 'Moderators' },
  { role: 'EVENT_ORGANIZER', title: 'Event Organizers' },
  { role: 'MEMBER', title: 'Members' },
] as const satisfies readonly { role: HouseRole; title: string }[];

/**
 * An undefined roster gives an empty list, so callers can't tell the two apart.
 */
export function activeMembers(roster: readonly HouseMember[] | undefined): HouseMember[] {
  return roster?.filter(({ status }) => status === 'ACTIVE') ?? [];
}

interface MemberGroupsProps {
  members: readonly HouseMember[];
  heading: (title: string, count: number) => ReactNode;
}

/** The members grouped by role. For friends of the viewer, it shows their presence. */
export function MemberGroups({ members, heading }: MemberGroupsProps) {
  // For players who aren't friends the lookup gives null. Their `isOnline` is then undefined
  // rather than false, so that they aren't passed off as offline.
  const presenceOf = useFriendPresenceLookup();
  return GROUPS.map(({ role, title }) => {
    const group = members.filter((member) => member.role === role);
    // Roles without members get no heading either.
    if (group.length === 0) return null;
    return (
      <section key={role} className="qlmr-house__group">
        {heading(title, group.length)}
        <ul>
          {group.map(({ playerId, displayName, avatarUrl }) => {
            const presence = presenceOf(playerId);
            return (
              <li key={playerId} data-presence={presence?.status}>
                <PlayerRow
                  player={{ id: playerId, displayName: displayName ?? 'Unknown', avatarUrl }}
                  isOnline={presence ? presence.status !== 'offline' : undefined}
                  line={presence?.label}
                >
                  {role !== 'MEMBER' && <HouseRolePill role={role} />}
                </PlayerRow>
              </li>
            );
          })}
        </ul>
      </section>
    );
  });
}
