/*
 * Arranges the frame: background work and the top bar come first, then a body with the navigation,
 * the rules panel, the screen and the right rail, and finally the toasts. AppShell takes the
 * screen as its children and falls back to the router's outlet, while ShellLayout passes an outlet
 * inside an error boundary.
 */
import { type ReactNode, useRef } from 'react';
import { Outlet } from 'react-router';
import { RulesPanel } from '../../content/rules/panel/rules-panel';
import { Apart } from '../../core/failures/apart';
import { RouteErrorBoundary } from '../../core/failures/route-error-boundary';
import { LobbyInvitation } from '../../play/lobbies/lobby-invitation';
import { SocialNotificationListener } from '../../social/notices/social-notification-listener';
import { NavRail } from './navigation/nav-rail';
import { CheckEmailModal } from './notices/check-email-modal';
import { SampleDataNotice } from './notices/sample-data-notice';
import { RightRail } from './right-rail/right-rail';
import { SessionWork } from './session-work';
import { ToastViewport } from './toasts/toast-viewport';
import { TopBar } from './top-bar/top-bar';
import { useScrollMemory } from './use-scroll-memory';
import './shell-layout.css';

/** The frame around a screen, with the navigation and the right rail. Full-screen routes don't have it. */
export function AppShell({ children = <Outlet /> }: { children?: ReactNode }) {
  // SessionWork renders nothing and is here for its effects, so its polling and its socket
  // listener end when the frame is unmounted.
  return (
    <div className="qlmr-shell">
      <Apart>
        <SessionWork />
        <SocialNotificationListener />
        <LobbyInvitation />
        <CheckEmailModal />
        <TopBar />
      </Apart>
      <div className="qlmr-shell__body">
        <Apart>
          <NavRail />
          <RulesPanel />
        </Apart>
        <Screen>
          <Apart>
            <SampleDataNotice />
          </Apart>
          {children}
        </Screen>
        <Apart>
          <RightRail />
        </Apart>
      </div>
      <Apart>
        <ToastViewport />
      </Apart>
    </div>
  );
}

/**
 * A component of its own, so that a render caused by useScrollMemory stays here. The children were
 * created by AppShell and keep their identity. The hook gets a ref to the main element because
 * that element scrolls, not the window.
 */
function Screen({ children }: { children: ReactNode }) {
  const area = useRef<HTMLElement>(null);
  useScrollMemory(area);
  return (
    <main ref={area} className="qlmr-shell__screen">
      {children}
    </main>
  );
}

/** The layout route of all screens in the frame. */
export function ShellLayout() {
  // The boundary is inside AppShell, so an error that it catches in a screen leaves the navigation
  // around the screen in place.
  return (
    <AppShell>
      <RouteErrorBoundary>
        <Outlet />
      </RouteErrorBoundary>
    </AppShell>
  );
}
