/*
 * Lays out a section with an icon, a heading and an optional badge in its header, and the content
 * below. The title serves both as the heading and as the accessible name of the section.
 */
import type { ReactNode } from 'react';
import './aside-card.css';

interface AsideCardProps {
  title: string;
  icon: ReactNode;
  /** Shown beside the title. */
  badge?: ReactNode;
  accent: 'magenta' | 'gold' | 'green';
  children: ReactNode;
}

/** A card of the right rail. */
export function AsideCard({ title, icon, badge, accent, children }: AsideCardProps) {
  return (
    <section className="qlmr-asidecard" data-accent={accent} aria-label={title}>
      <header className="qlmr-asidecard__head">
        <span className="qlmr-asidecard__icon">{icon}</span>
        <h2>{title}</h2>
        {badge}
      </header>
      {children}
    </section>
  );
}
