import { Spinner } from './spinner';
import '#modules/kit/pieces/loading-line.css';

/** Stands in the place of what is being loaded. */
export function LoadingLine({ children = 'Loading…' }: { children?: string }) {
  return (
    <p className="qlmr-loading-line" role="status">
      <Spinner /> {children}
    </p>
  );
}
