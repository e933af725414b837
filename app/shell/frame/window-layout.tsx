import { useRef } from 'react';
import { Outlet } from 'react-router';
import { isMainWindow } from '../../core/device/which-window';
import { Apart } from '../../core/failures/apart';
import { RouteErrorBoundary } from '../../core/failures/route-error-boundary';
import { ToastViewport } from './toasts/toast-viewport';
import { useScrollMemory } from './use-scroll-memory';
import './window-layout.css';

/** The layout route of all screens without the frame. */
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
      {/* Toasts may be private: don't show them to the viewers of a stream. */}
      {isMainWindow() && (
        <Apart>
          <ToastViewport place="middle" />
        </Apart>
      )}
    </>
  );
}
