import type { ReactNode } from 'react';
import '../leaderboard.css';

interface BesideProps {
  /** What the view comes to, in cards. */
  aside: ReactNode;
  children: ReactNode;
}

/** A view and its cards, for the columns of a screen: what stands there for all views goes above the cards. */
export function Beside({ aside, children }: BesideProps) {
  return (
    <>
      <div className="qlmr-leaderboard__main">{children}</div>
      <div className="qlmr-leaderboard__aside">{aside}</div>
    </>
  );
}
