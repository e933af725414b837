/*
 * Offers two ways to invite players: sharing the code, link or QR code, and inviting friends
 * directly. The route's code is normalized once and passed to whichever tab is open. The dialog
 * itself keeps the open tab and the invitation times, while the visibility belongs to the parent,
 * which receives changes through `onVisibilityChange`. Friends and presence are loaded into the
 * friends store, from which the friends tab reads them.
 */
import { useEffect, useState } from 'react';
import { copyToClipboard } from '#modules/kit/dom/copy-to-clipboard';
import { deviceNow } from '#shared/lib/now';
import { LobbyVisibility } from '#shared/lobby/lobby-settings';
import { toastCopyResult } from '../../../core/clipboard/copy-with-toast';
import { SegmentedControl } from '../../../core/kit/choices/segmented-control';
import { ModalOverlay } from '../../../core/kit/overlays/modal-overlay';
import { useFriendsStore } from '../../../players/friends-store';
import { FriendsToInvite } from './friends-to-invite';
import { lobbyInviteUrl, normalizeLobbyCode } from './lobby-invitations';
import { useQrCode } from './use-qr-code';
import './invite-dialog.css';

/**
 * `as const` keeps the exact values, from which the type of the `tab` state is derived.
 */
const TABS = [
  { value: 'share', label: 'Share' },
  { value: 'friends', label: 'Friends' },
] as const;

interface InviteDialogProps {
  routeCode: string;
  visibility: LobbyVisibility;
  memberIds: readonly string[];
  /**
   * If false, the visibility is shown as a plain badge.
   */
  canSwitchVisibility: boolean;
  onVisibilityChange: (visibility: LobbyVisibility) => void;
  onClose: () => void;
}

/** The dialog to invite others: with a code, a link or a QR code, or friends directly. */
export function InviteDialog(props: InviteDialogProps) {
  const { routeCode, visibility, memberIds, canSwitchVisibility, onVisibilityChange, onClose } = props;
  const [tab, setTab] = useState<(typeof TABS)[number]['value']>('share');
  // Kept here and not in the tab, which is unmounted while the other one is open.
  const [invitedAt, setInvitedAt] = useState<Readonly<Record<string, number>>>({});
  // Null if the route holds no valid code: the share tab then shows a message, and the friends tab
  // sends nothing.
  const code = normalizeLobbyCode(routeCode);

  // Runs once each time the dialog is mounted, whichever tab is open, so the friends may be there
  // before their tab is. Neither request waits for the other.
  useEffect(() => {
    const { loadFriends, loadPresence } = useFriendsStore.getState();
    void loadFriends();
    void loadPresence();
  }, []);

  // Inviting a friend again overwrites their time, which restarts the wait before the next resend.
  // The time is taken from the device clock because the friends tab compares it with
  // `useDeviceNow`.
  return (
    <ModalOverlay ariaLabel="Invite Players" className="qlmr-overlay__panel" onClose={onClose}>
      <header className="qlmr-invite__head">
        <h2>Invite Players</h2>
        {canSwitchVisibility ? (
          <VisibilitySwitch value={visibility} onChange={onVisibilityChange} />
        ) : (
          <span className="qlmr-badge">{visibilityName(visibility)}</span>
        )}
      </header>
      <SegmentedControl options={TABS} value={tab} onChange={setTab} />
      {tab === 'share' ? (
        <ShareLobby code={code} />
      ) : (
        <FriendsToInvite
          {...{ code, memberIds, invitedAt }}
          onInvited={(friendId) => setInvitedAt({ ...invitedAt, [friendId]: deviceNow() })}
        />
      )}
    </ModalOverlay>
  );
}

/**
 * Any visibility other than public is named "Private".
 */
const visibilityName = (visibility: LobbyVisibility) =>
  visibility === LobbyVisibility.PUBLIC ? 'Public' : 'Private';

interface VisibilitySwitchProps {
  value: LobbyVisibility;
  onChange: (visibility: LobbyVisibility) => void;
}

/**
 * The checkbox follows `value`, so it flips only when the parent passes the new visibility, not on
 * the click itself.
 */
function VisibilitySwitch({ value, onChange }: VisibilitySwitchProps) {
  const isPublic = value === LobbyVisibility.PUBLIC;
  return (
    <label className="qlmr-check">
      <input
        type="checkbox"
        role="switch"
        aria-label="Public lobby"
        aria-checked={isPublic}
        checked={isPublic}
        onChange={() => onChange(isPublic ? LobbyVisibility.PRIVATE : LobbyVisibility.PUBLIC)}
      />
      {visibilityName(value)}
    </label>
  );
}

function ShareLobby({ code }: { code: string | null }) {
  // The link is null exactly when the code is invalid, since `lobbyInviteUrl` applies the same
  // check.
  const link = lobbyInviteUrl(code);
  // Called before the early return because hooks must run on every render, so it has to accept a
  // null link.
  const picture = useQrCode(link);
  if (!code || !link) return <p>This lobby has no valid code to share.</p>;
  // The code and the link can be copied without waiting for the picture.
  return (
    <div className="qlmr-invite__share">
      <div>
        <CopyField label="Lobby Code" value={code} copied="Code copied" />
        <CopyField label="Share Link" value={link} copied="Link copied" />
      </div>
      <figure className="qlmr-invite__qr">
        {picture ? (
          <img src={picture} alt="QR code for the lobby share link" width={160} height={160} />
        ) : (
          <span>Loading QR...</span>
        )}
        <figcaption>Scan to open the invite page</figcaption>
      </figure>
    </div>
  );
}

interface CopyFieldProps {
  label: string;
  value: string;
  /** The text of the toast after copying. */
  copied: string;
}

/**
 * The label is part of the button's accessible name, because two buttons with the text "Copy"
 * would otherwise sound the same. The toast appears only once copying has finished, as its text
 * depends on the result.
 */
function CopyField({ label, value, copied }: CopyFieldProps) {
  return (
    <div className="qlmr-invite__copy">
      <span>{label}</span>
      <code>{value}</code>
      <button
        type="button"
        className="qlmr-btn qlmr-btn--sm"
        aria-label={`Copy ${label}`}
        onClick={async () => toastCopyResult(await copyToClipboard(value), copied, 'Could not copy')}
      >
        Copy
      </button>
    </div>
  );
}
