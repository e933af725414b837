/*
 * Lays out the frame around a screen, with the bars, panels, notices and toasts that stay while
 * the screen changes. ShellLayout puts the route's outlet inside an error boundary within the
 * frame, so a screen that fails to render doesn't take the frame down with it. AppShell used
 * without children shows a bare outlet, without that boundary.
 */
import type { ReactNode } from 'react';
import { Outlet } from 'react-router';
import { SocialNotificationListener } from '../../social/rail/social-notification-listener';
import { RouteErrorBoundary } from './failures/route-error-boundary';
import { NavRail } from './navigation/nav-rail';
import { CheckEmailModal } from './notices/check-email-modal';
import { SampleDataNotice } from './notices/sample-data-notice';
import { RightRail } from './right-rail/right-rail';
import { RulesPanel } from './rules-panel/rules-panel';
import { SessionWork } from './session-work';
import { ToastViewport } from './toasts/toast-viewport';
import { TopBar } from './top-bar/top-bar';
import './shell-layout.css';

/** The application's frame around a screen. Only full-screen routes go without it. */
export function AppShell({ children = <Outlet /> }: { children?: ReactNode }) {
  // The session work and the listener are siblings of the screen, so a change of route within the
  // outlet doesn't restart them.
  return (
    <div className="qlmr-shell">
      <SessionWork />
      <SocialNotificationListener />
      <CheckEmailModal />
      <TopBar />
      <div className="qlmr-shell__body">
        <NavRail />
        <RulesPanel />
        <main className="qlmr-shell__screen">
          <SampleDataNotice />
          {children}
        </main>
        <RightRail />
      </div>
      <ToastViewport />
    </div>
  );
}

/** The element of the route that holds every screen with a frame. */
export function ShellLayout() {
  return (
    <AppShell>
      <RouteErrorBoundary>
        <Outlet />
      </RouteErrorBoundary>
    </AppShell>
  );
}
