/*
 * Renders a heading with optional text above and below it and optional actions. The tag depends
 * only on `level`, the look on the classes for `tone` and `size`, so a heading can change its size
 * without changing the outline of the page. The level is 1 by default, so headings further down
 * the outline have to set it.
 */
import type { ReactNode } from 'react';
import { classNames } from '#shared/lib/class-names';
import { hasContent } from '../has-content';
import '#modules/kit/pieces/section-heading.css';

interface SectionHeadingProps {
  children: ReactNode;
  eyebrow?: ReactNode;
  subtitle?: ReactNode;
  tone?: 'gold' | 'magenta' | 'teal' | 'cream';
  size?: 'sm' | 'md' | 'lg';
  actions?: ReactNode;
  /** The heading level. */
  level?: 1 | 2 | 3;
  className?: string;
}

/** The title of a page or section, with its actions on the right. */
export function SectionHeading({
  children,
  eyebrow,
  subtitle,
  tone = 'gold',
  size = 'md',
  actions,
  level = 1,
  className,
}: SectionHeadingProps) {
  // `as const` keeps the type at h1, h2 or h3 instead of any string, so that JSX accepts it as a
  // tag.
  const Title = `h${level}` as const;
  return (
    <div className={classNames('qlmr-heading', `qlmr-heading--${tone}`, `qlmr-heading--${size}`, className)}>
      <div className="qlmr-heading__block">
        {hasContent(eyebrow) && <p className="qlmr-heading__eyebrow">{eyebrow}</p>}
        <Title className="qlmr-heading__title">{children}</Title>
        <span className="qlmr-heading__bar" />
        {hasContent(subtitle) && <p className="qlmr-heading__subtitle">{subtitle}</p>}
      </div>
      {hasContent(actions) && <div className="qlmr-heading__actions">{actions}</div>}
    </div>
  );
}
