import { html, type Markup, trustedMarkup } from '#shared/lib/markup';
import type { Content } from './button';
import './section-heading.css';

export interface HeadingOptions {
  eyebrow?: Content;
  subtitle?: Content;
  tone?: 'gold' | 'magenta' | 'teal' | 'cream';
  size?: 'sm' | 'md' | 'lg';
  actions?: Content;
  /** Of a section below the page's own title. */
  level?: 1 | 2 | 3;
  className?: string;
  /** The classes of its parts, by which hosts and their scripts find them. */
  partClasses?: Readonly<Record<'title' | 'subtitle' | 'actions', string>>;
}

/** The title of a page or a section, with what can be done there at its right. */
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
  const own = (part: 'title' | 'subtitle' | 'actions') => partClasses && ` ${partClasses[part]}`;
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
