/*
 * Draws one search result as a HouseCard, where the player's standing in the House decides which
 * buttons appear. That standing comes from two sources: the action that houseMembershipState
 * derives from the house and `mine`, and the answer to a join made on this page. Either one is
 * enough to show the House as joined or as pending. A pending request replaces both buttons with a
 * badge, and a member gets a single button that opens the House.
 */
import type { HouseRow, JoinAnswer, MyHouse } from '#shared/api/houses';
import { groupDigits } from '#shared/lib/numbers';
import { countText } from '#shared/lib/texts';
import { houseRoute } from '#shared/links/place-routes';
import { resolveMediaUrl } from '../../core/api/media-url';
import { onFirstClick } from '../../core/kit/buttons/first-click';
import { GoButton } from '../../core/kit/buttons/go-button';
import { Avatar } from '../../core/kit/portraits/avatar';
import { HouseCard } from '../display/house-card';
import { houseMembershipState, regionLabel } from '../display/house-facts';

interface FoundHouseCardProps {
  house: HouseRow;
  /** The player's membership, if any. */
  mine: MyHouse | undefined;
  /** The result of joining the House on this page. */
  joined: JoinAnswer['status'] | undefined;
  /**
   * Disables the join button while it is true; the button that leads to the House keeps working.
   */
  isBusy: boolean;
  /**
   * Runs for the "Enter code" button too and gets no argument, so the caller has to work out
   * whether a code must be asked for first.
   */
  onJoin: () => void;
}

/** A search result with a button to join the House. */
export function FoundHouseCard({ house, mine, joined, isBusy, onJoin }: FoundHouseCardProps) {
  const { id, type, region, memberCount, avatars, description } = house;
  const { action, label } = houseMembershipState(house, mine);
  // The join answer counts beside the action because `mine` may still be undefined right after
  // joining. With `joined` at 'ACTIVE' the link reads "Open" and the join button goes away.
  const isMember = action === 'leave' || action === 'none' || joined === 'ACTIVE';
  // Members without a portrait here: 12 members with 5 avatars show "+7". Zero or less shows
  // nothing.
  const others = memberCount - avatars.length;
  return (
    <HouseCard
      house={house}
      badge={<span>{type === 'ONLINE' ? 'Online' : 'Local'}</span>}
      meta={[regionLabel(region), countText(memberCount, 'member')].filter(Boolean).join(' · ')}
      foot={
        <>
          <span className="qlmr-house-card__members">
            {avatars.map(({ id: playerId, avatarUrl, displayName }, index) => (
              <Avatar key={playerId || index} url={resolveMediaUrl(avatarUrl)} name={displayName} />
            ))}
            {others > 0 && <span>+{groupDigits(others)}</span>}
          </span>
          {joined === 'PENDING' || action === 'pending' ? (
            <span className="qlmr-badge qlmr-badge--gold">Request pending</span>
          ) : (
            <>
              <GoButton className="qlmr-btn qlmr-btn--sm" to={houseRoute(id)}>
                {isMember ? 'Open' : 'View'}
              </GoButton>
              {!isMember && (
                <button
                  type="button"
                  className="qlmr-btn qlmr-btn--sm"
                  data-accent="cyan"
                  disabled={isBusy}
                  onClick={onFirstClick(onJoin)}
                >
                  {action === 'code' ? 'Enter code' : label}
                </button>
              )}
            </>
          )}
        </>
      }
    >
      {description && <p className="qlmr-house-card__text">{description}</p>}
    </HouseCard>
  );
}
