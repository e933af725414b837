/*
 * Draws the account menu beside the element held in `anchor`: the player's name, links to a few
 * screens and the sign-out button. It keeps no state of its own. Closing and signing out are left
 * to the parent through `onClose` and `onSignOut`, while the links go through `leaveScreen`, which
 * gets the navigation as a callback.
 */
import type { RefObject } from 'react';
import { useNavigate } from 'react-router';
import { leaveScreen } from '#modules/kit/dom/on-link';
import { OpenMenu } from '../../../core/kit/menus/open-menu';
import './account-menu.css';

/**
 * `path` is also the React key of its button, so no two entries may share one. Settings and
 * Support differ by the hash alone.
 */
const DESTINATIONS = [
  { label: 'Profile', path: '/profile' },
  { label: 'Settings', path: '/settings' },
  { label: 'Support', path: '/settings#support' },
];

interface AccountMenuProps {
  name: string;
  anchor: RefObject<HTMLElement | null>;
  onClose: () => void;
  onSignOut: () => void;
}

export function AccountMenu({ name, anchor, onClose, onSignOut }: AccountMenuProps) {
  const navigate = useNavigate();
  return (
    <OpenMenu
      trigger={anchor}
      label="Account"
      className="qlmr-menu qlmr-account-menu"
      align="right"
      onClose={onClose}
    >
      <p className="qlmr-account-menu__name">{name}</p>
      <hr />
      {DESTINATIONS.map(({ label, path }) => (
        <button key={path} type="button" role="menuitem" onClick={() => leaveScreen(() => navigate(path))}>
          {label}
        </button>
      ))}
      <hr />
      <button type="button" role="menuitem" onClick={onSignOut}>
        Sign out
      </button>
    </OpenMenu>
  );
}
