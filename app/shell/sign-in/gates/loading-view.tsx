/*
 * Shows a spinner and a text, which `role="status"` exposes to screen readers.
 */
import { Spinner } from '../../../core/kit/notices/spinner';
import './loading-view.css';

export function LoadingView() {
  return (
    <div className="qlmr-loading" role="status">
      <Spinner />
      Loading...
    </div>
  );
}
