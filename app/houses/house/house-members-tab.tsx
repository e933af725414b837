/*
 * Lists the active members of a roster in groups, each headed by its title and count.
 */
import type { HouseMember } from '#shared/api/houses';
import { Panel } from '../../core/kit/layout/panel';
import { EmptyState } from '../../core/kit/notices/empty-state';
import { activeMembers, MemberGroups } from './member-groups';

export function HouseMembersTab({ roster }: { roster: readonly HouseMember[] }) {
  const members = activeMembers(roster);
  // Checked after filtering, because a roster without active members should give this text too.
  if (members.length === 0) return <EmptyState>No members yet.</EmptyState>;
  return (
    <Panel>
      <MemberGroups
        members={members}
        heading={(title, count) => (
          <h2>
            {title} · {count}
          </h2>
        )}
      />
    </Panel>
  );
}
