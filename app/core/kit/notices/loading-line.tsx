/*
 * Renders a status line of spinner and text; the text falls back to "Loading…".
 */
import { Spinner } from './spinner';
import '#modules/kit/pieces/loading-line.css';

/** Shown while content is loading. */
export function LoadingLine({ children = 'Loading…' }: { children?: string }) {
  return (
    <p className="qlmr-loading-line" role="status">
      <Spinner /> {children}
    </p>
  );
}
