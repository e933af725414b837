/*
 * Draws the top of a House page: banner, shield, name, facts and the actions open to the viewer.
 * Active members get a menu, others the join area and a button to copy the link. The menu opens at
 * most one dialog at a time, for inviting or leaving, and leaving moves to another page only after
 * the request has succeeded.
 */
import { type ReactNode, useState } from 'react';
import { useNavigate } from 'react-router';
import type { House } from '#shared/api/houses';
import { houseGames } from '#shared/houses/house-games';
import { hasStaffGrants } from '#shared/houses/house-members';
import { countText } from '#shared/lib/texts';
import { isHexColor } from '#shared/tokens/hex-color';
import { resolveMediaUrl } from '../../core/api/media-url';
import { useTask } from '../../core/async/use-task';
import { copyShareLink } from '../../core/clipboard/copy-with-toast';
import { BannerEffectCanvas } from '../../core/kit/banner/banner-effect-canvas';
import { Icon } from '../../core/kit/icons/icon';
import { DropdownMenu } from '../../core/kit/menus/dropdown-menu';
import { SampleBadge } from '../../core/kit/notices/sample-badge';
import { ConfirmDialog } from '../../core/kit/overlays/confirm-dialog';
import { styleVariables } from '../../core/kit/style-variables';
import { socialHref } from '../../social/social-routes';
import { HouseGameChips } from '../display/house-badges';
import { HouseBanner } from '../display/house-banner';
import { canInviteMembers, playstyleLabel, regionLabel } from '../display/house-facts';
import { HouseShield } from '../display/house-shield';
import { houseManagePath } from '../house-path';
import { leaveHouse } from '../house-requests';
import { InviteToHouseDialog } from './invite-to-house-dialog';
import { JoinArea } from './join-area';

/** The name and key facts of a House, with buttons to join it or a menu for members. */
export function HouseHeader({ house }: { house: House }) {
  const { name, tag, emblemColor, memberCount } = house;
  // Both conditions are needed. A House without a roster is shown as closed to the viewer, so its
  // banner is held back even if the House has a usable URL. The effect canvas then takes its
  // place.
  const hasPicture = house.roster !== undefined && resolveMediaUrl(house.bannerUrl) !== null;
  // Anything but a hex colour is dropped here, before it can reach the style variable or the
  // canvas.
  const accent = isHexColor(emblemColor) ? emblemColor : undefined;
  // Region and play style may have no label; the filter below removes such entries, so no stray
  // separator is left.
  const facts = [
    countText(memberCount, 'member'),
    regionLabel(house.region),
    playstyleLabel(house.playstyle),
  ];
  return (
    <header
      className={`qlmr-banner qlmr-house__head ${hasPicture ? 'has-picture' : ''}`}
      data-variant="community"
      style={styleVariables({ '--house-emblem': accent })}
    >
      {hasPicture ? (
        <HouseBanner house={house} className="qlmr-house__banner" />
      ) : (
        <BannerEffectCanvas variant="community" accent={accent} />
      )}
      <HouseShield house={house} size="lg" />
      <div className="qlmr-house__identity">
        <p className="qlmr-banner__eyebrow">House</p>
        <h1 className="qlmr-house__name">
          {name} {tag && <span className="qlmr-house__tag">{tag}</span>}{' '}
          <SampleBadge isSample={house.isSample} />
        </h1>
        <p className="qlmr-house__badges">
          <span className="qlmr-badge">{house.type === 'ONLINE' ? 'Online' : 'Local'}</span>
          <span className="qlmr-badge">{house.visibility === 'PRIVATE' ? 'Private' : 'Public'}</span>
          {house.recruiting && <span className="qlmr-badge qlmr-badge--green">Recruiting</span>}
          <span>{facts.filter(Boolean).join(' · ')}</span>
        </p>
        {house.roster && <HouseGameChips games={houseGames(house)} />}
      </div>
      <div className="qlmr-house__actions">
        {house.viewerStatus === 'ACTIVE' ? (
          <HouseMenu house={house} />
        ) : (
          <>
            <JoinArea house={house} />
            <button type="button" className="qlmr-btn" onClick={() => void copyShareLink('house', house.id)}>
              <Icon name="copy" /> Copy link
            </button>
          </>
        )}
      </div>
    </header>
  );
}

/** The menu for members. */
function HouseMenu({ house }: { house: House }) {
  const { id, viewerCan, viewerRole, visibility } = house;
  const navigate = useNavigate();
  // One value serves both dialogs, so they can't be open together. They are rendered beside the
  // dropdown, not inside it, and so don't depend on the menu's content staying mounted.
  const [dialog, setDialog] = useState<'invite' | 'leave' | null>(null);
  // Gives the entries a common role and look, while the calls below decide who sees them. Manage
  // needs a staff grant, and Leave House is withheld from the owner whatever the grants are.
  const item = (label: ReactNode, onClick: () => void, className?: string) => (
    <button type="button" role="menuitem" className={className} onClick={onClick}>
      {label}
    </button>
  );
  return (
    <>
      <DropdownMenu
        label="House menu"
        trigger={<Icon name="more" />}
        triggerClassName="qlmr-btn qlmr-btn--icon"
        align="right"
      >
        {canInviteMembers(viewerCan, visibility) && item('Invite', () => setDialog('invite'))}
        {item('Copy link', () => void copyShareLink('house', id))}
        {hasStaffGrants(viewerCan) && item('Manage', () => navigate(houseManagePath(id)))}
        {viewerRole !== 'OWNER' && item('Leave House', () => setDialog('leave'), 'is-danger')}
      </DropdownMenu>
      {dialog === 'invite' && <InviteToHouseDialog house={house} onClose={() => setDialog(null)} />}
      {dialog === 'leave' && <LeaveDialog houseId={id} onClose={() => setDialog(null)} />}
    </>
  );
}

/**
 * Asks for confirmation before leaving. The task's busy state and error go into the dialog, so a
 * refusal can be read where the request was made.
 */
function LeaveDialog({ houseId, onClose }: { houseId: string; onClose: () => void }) {
  const navigate = useNavigate();
  const { isBusy, error, run } = useTask('Failed to leave house');
  return (
    <ConfirmDialog
      title="Leave this House?"
      message="You will lose access to its feed, announcements and events."
      confirmLabel="Leave House"
      busy={isBusy}
      error={error}
      onCancel={onClose}
      onConfirm={() =>
        run(async () => {
          // Awaited before navigating: a rejection skips the next line, and the player stays on
          // the page of the House.
          await leaveHouse(houseId);
          navigate(socialHref({ tab: 'houses' }));
        })
      }
    />
  );
}
