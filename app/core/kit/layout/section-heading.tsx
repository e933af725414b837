import type { ReactNode } from 'react';
import { classNames } from '../class-names';
import { hasContent } from '../has-content';
import './section-heading.css';

interface SectionHeadingProps {
  children: ReactNode;
  eyebrow?: ReactNode;
  subtitle?: ReactNode;
  tone?: 'gold' | 'magenta' | 'teal' | 'cream';
  size?: 'sm' | 'md' | 'lg';
  actions?: ReactNode;
  className?: string;
}

/** The title of a page, with what can be done there at its right. */
export function SectionHeading({
  children,
  eyebrow,
  subtitle,
  tone = 'gold',
  size = 'md',
  actions,
  className,
}: SectionHeadingProps) {
  return (
    <div className={classNames('qlmr-heading', `qlmr-heading--${tone}`, `qlmr-heading--${size}`, className)}>
      <div className="qlmr-heading__block">
        {hasContent(eyebrow) && <p className="qlmr-heading__eyebrow">{eyebrow}</p>}
        <h1 className="qlmr-heading__title">{children}</h1>
        <span className="qlmr-heading__bar" />
        {hasContent(subtitle) && <p className="qlmr-heading__subtitle">{subtitle}</p>}
      </div>
      {hasContent(actions) && <div className="qlmr-heading__actions">{actions}</div>}
    </div>
  );
}
