/*
 * Builds the markup of a heading: a block with eyebrow, title, bar and subtitle, followed by the
 * actions. Eyebrow, subtitle and actions are left out with their wrapper elements when they have
 * no content.
 */
import { html, type Markup, trustedMarkup } from '#shared/lib/markup';
import type { Content } from './button';
import './section-heading.css';

export interface HeadingOptions {
  eyebrow?: Content;
  subtitle?: Content;
  tone?: 'gold' | 'magenta' | 'teal' | 'cream';
  size?: 'sm' | 'md' | 'lg';
  actions?: Content;
  /** The heading level; use 2 or 3 for sections of a page. */
  level?: 1 | 2 | 3;
  className?: string;
  /** Extra classes for hosts and their scripts. */
  partClasses?: Readonly<Record<'title' | 'subtitle' | 'actions', string>>;
}

/** A page or section title, with actions on its right. */
export function heading(title: Content, options: HeadingOptions = {}): Markup {
  const {
    eyebrow,
    subtitle,
    tone = 'gold',
    size = 'md',
    actions,
    level = 1,
    className,
    partClasses,
  } = options;
  // The leading space separates the extra class from the one before it: a title class of `big`
  // gives `qlmr-heading__title big`.
  const own = (part: 'title' | 'subtitle' | 'actions') => partClasses && ` ${partClasses[part]}`;
  // The tag name is built once for the opening and the closing tag, so they can't differ: level 2
  // gives `h2` in both.
  const tag = trustedMarkup(`h${level}`);
  return html`
    <div class="qlmr-heading qlmr-heading--${tone} qlmr-heading--${size}${className && ` ${className}`}">
      <div class="qlmr-heading__block">
        ${eyebrow && html`<p class="qlmr-heading__eyebrow">${eyebrow}</p>`}
        <${tag} class="qlmr-heading__title${own('title')}">${title}</${tag}>
        <span class="qlmr-heading__bar"></span>
        ${subtitle && html`<p class="qlmr-heading__subtitle${own('subtitle')}">${subtitle}</p>`}
      </div>
      ${actions && html`<div class="qlmr-heading__actions${own('actions')}">${actions}</div>`}
    </div>`;
}
