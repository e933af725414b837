import { useRef } from 'react';
import { Outlet } from 'react-router';
import { isMainWindow } from '../../core/device/which-window';
import { Apart } from '../../core/failures/apart';
import { RouteErrorBoundary } from '../../core/failures/route-error-boundary';
import { ToastViewport } from './toasts/toast-viewport';
import { useScrollMemory } from './use-scroll-memory';
import './window-layout.css';

/** The element of the route that holds every screen without a frame. */
export function WindowLayout() {
  const area = useRef<HTMLDivElement>(null);
  useScrollMemory(area);
  return (
    <>
      <div ref={area} className="qlmr-window">
        <RouteErrorBoundary>
          <Outlet />
        </RouteErrorBoundary>
      </div>
      {/* What is broadcast is for everybody's eyes. */}
      {isMainWindow() && (
        <Apart>
          <ToastViewport place="middle" />
        </Apart>
      )}
    </>
  );
}
