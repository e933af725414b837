import type { ReactNode } from 'react';
import '../leaderboard.css';

interface BesideProps {
  /** Cards with a summary of the view. */
  aside: ReactNode;
  children: ReactNode;
}

/** A view with its cards in the second column. Cards that all views share are above them. */
export function Beside({ aside, children }: BesideProps) {
  return (
    <>
      <div className="qlmr-leaderboard__main">{children}</div>
      <div className="qlmr-leaderboard__aside">{aside}</div>
    </>
  );
}
