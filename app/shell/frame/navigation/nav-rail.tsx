/*
 * Renders the navigation rail: the logo, the sections with their links, and a foot with further
 * links and the buttons for leaving. The path and the presence of shops determine which items
 * exist and which one is current. That is worked out once for all links, so sections and footer
 * can't both claim the path.
 */
import { useLocation } from 'react-router';
import { useLogoUrl } from '../../../content/assets/use-logo-url';
import { closeWindow } from '../../../core/device/desktop-bridge';
import { GoButton } from '../../../core/kit/buttons/go-button';
import { ShellIcon } from '../../../core/kit/icons/shell-icon';
import { useAuthStore } from '../../../core/session/auth-store';
import { activeNavKey } from './active-nav-key';
import { NavLink } from './nav-link';
import { FOOTER_ITEMS, shownSections } from './nav-sections';
import { UnreadBadge } from './unread-badge';
import { useHasShops } from './use-has-shops';
import './nav-rail.css';

export function NavRail() {
  const { pathname } = useLocation();
  const sections = shownSections(useHasShops());
  // The footer items must be included, or "/settings/camera" would find no item. The result is
  // null for a path without one, and then no link is marked.
  const current = activeNavKey(pathname, [...sections.flatMap(({ items }) => items), ...FOOTER_ITEMS]);
  return (
    <div className="qlmr-nav">
      <HomeLogo isCurrent={pathname === '/'} />
      <nav className="qlmr-nav__sections" aria-label="Main">
        {sections.map(({ key, label, items }) => (
          <section key={key} aria-labelledby={`nav-${key}`}>
            <h2 className="qlmr-nav__heading" id={`nav-${key}`}>
              {label}
            </h2>
            {items.map((item) => (
              <NavLink key={item.key} item={item} isCurrent={item.key === current}>
                {item.key === 'social-hub' && <UnreadBadge />}
                <ShellIcon name="chev" size={14} />
              </NavLink>
            ))}
          </section>
        ))}
      </nav>
      <div className="qlmr-nav__foot">
        {FOOTER_ITEMS.map((item) => (
          <NavLink key={item.key} item={item} isCurrent={item.key === current} />
        ))}
        <LeavingButtons />
      </div>
    </div>
  );
}

/**
 * Marked only on exactly "/", unlike the home item, which is also current on "/lobbies".
 */
function HomeLogo({ isCurrent }: { isCurrent: boolean }) {
  return (
    <GoButton
      className="qlmr-nav__logo"
      to="/"
      title="Home"
      aria-label="Home"
      aria-current={isCurrent ? 'page' : undefined}
    >
      <img src={useLogoUrl()} alt="Quillmoor" />
    </GoButton>
  );
}

function LeavingButtons() {
  // Reads the action once without subscribing, so changes in the store don't render these buttons
  // again.
  const signOut = useAuthStore.getState().logout;
  return (
    <>
      <button type="button" className="qlmr-nav__link" data-tone="danger" onClick={signOut}>
        <ShellIcon name="back" />
        <span className="qlmr-nav__label">Log Out</span>
      </button>
      <button type="button" className="qlmr-nav__link" data-tone="danger" onClick={closeWindow}>
        <ShellIcon name="cross" />
        <span className="qlmr-nav__label">Exit</span>
      </button>
    </>
  );
}
