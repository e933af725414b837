import { GoButton } from '../buttons/go-button';
import { LoadingLine } from './loading-line';
import './screen-loading.css';

/** Stands in the place of a screen without a frame while it connects, which may come to nothing. */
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
