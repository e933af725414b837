import type { ReactNode } from 'react';
import { LoadingLine } from '../../../core/kit/notices/loading-line';
import { useLiveTournamentStore } from '../live-tournament-store';
import { NextStep } from './next-step';
import { TournamentChat } from './tournament-chat';
import './live-page.css';

interface LivePageProps {
  title: string;
  /** Key facts, shown beside the title. */
  facts?: ReactNode;
  actions?: ReactNode;
  /** Shown before the main content, if there is enough room. */
  aside?: ReactNode;
  children: ReactNode;
}

/** The layout of all pages of a running tournament, with its chat. */
export function LivePage({ title, facts, actions, aside, children }: LivePageProps) {
  const connected = useLiveTournamentStore((store) => store.connected);
  return (
    <div className="qlmr-tourney" data-pillar="colosseum">
      <header className="qlmr-tourney__head">
        <h1>{title}</h1>
        <div className="qlmr-tourney__facts">
          {facts}
          <NextStep />
          {!connected && <LoadingLine>Connecting…</LoadingLine>}
        </div>
        <div className="qlmr-tourney__actions">{actions}</div>
      </header>
      <div className="qlmr-tourney__columns">
        {aside && <aside className="qlmr-tourney__aside">{aside}</aside>}
        <div className="qlmr-tourney__main">{children}</div>
        <aside className="qlmr-tourney__chat">
          <TournamentChat />
        </aside>
      </div>
    </div>
  );
}
