/*
 * Renders one navigation item as a router link with icon, label and optional extras.
 */
import type { ReactNode } from 'react';
import { Link } from 'react-router';
import type { NavItem } from '#shared/navigation/nav-table';
import { ShellIcon } from '../../../core/kit/icons/shell-icon';

interface NavLinkProps {
  item: NavItem;
  isCurrent: boolean;
  /** Shown after the label. */
  children?: ReactNode;
}

export function NavLink({ item: { href, icon, label, pillar }, isCurrent, children }: NavLinkProps) {
  // An item without an app path links to the start page. `aria-current` is left out entirely for
  // other items, not set to "false".
  return (
    <Link
      className="qlmr-nav__link"
      to={href.app ?? '/'}
      data-pillar={pillar}
      aria-current={isCurrent ? 'page' : undefined}
    >
      <ShellIcon name={icon} />
      <span className="qlmr-nav__label">{label}</span>
      {children}
    </Link>
  );
}
