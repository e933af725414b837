import { GoButton } from '../buttons/go-button';
import { LoadingLine } from './loading-line';
import './screen-loading.css';

/** Shown while a full-screen page connects. It has a button to leave, because connecting may never succeed. */
export function ScreenLoading({ children }: { children: string }) {
  return (
    <div className="qlmr-screen-notice">
      <LoadingLine>{children}</LoadingLine>
      <GoButton className="qlmr-btn qlmr-screen-loading__exit" to="/">
        Back to Home
      </GoButton>
    </div>
  );
}
