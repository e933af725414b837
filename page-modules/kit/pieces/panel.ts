import { attributes, html, type Markup } from '#shared/lib/markup';
import type { Pillar } from '#shared/navigation/pillars';
import type { Content } from './button';
import './panel.css';

export interface PanelOptions {
  title?: Content;
  eyebrow?: Content;
  helper?: Content;
  actions?: Content;
  accent?: Pillar | 'neutral';
  padding?: 'none' | 'sm' | 'md' | 'lg';
  /** Identifies the panel among its siblings. Needed if panels are added or removed. */
  key?: string;
  /** `data-role` of the panel, for hosts and their scripts. */
  role?: string;
  /** Further attributes for hosts and their scripts. */
  marks?: Readonly<Record<string, unknown>>;
  className?: string;
  /** Extra classes of its parts, for hosts and their scripts. */
  partClasses?: Readonly<Partial<Record<Part, string>>>;
}

type Part = 'head' | 'title' | 'helper' | 'actions';

/** A framed section of a page. */
export function panel(options: PanelOptions, content: Content): Markup {
  const {
    title,
    eyebrow,
    helper,
    actions,
    accent = 'neutral',
    padding = 'md',
    key,
    role,
    className,
  } = options;
  const own = (part: Part) => {
    const name = options.partClasses?.[part];
    return name && ` ${name}`;
  };
  const hasHead = [title, eyebrow, helper, actions].some(Boolean);
  return html`
    <section class="qlmr-panel qlmr-panel--${accent}${className && ` ${className}`}"${attributes({ 'data-key': key, 'data-role': role, ...options.marks })}>
      ${
        hasHead &&
        html`
          <header class="qlmr-panel__head${own('head')}">
            <span class="qlmr-panel__bar"></span>
            <div class="qlmr-panel__heading">
              ${eyebrow && html`<p class="qlmr-panel__eyebrow">${eyebrow}</p>`}
              ${title && html`<h2 class="qlmr-panel__title${own('title')}">${title}</h2>`}
            </div>
            ${helper && html`<p class="qlmr-panel__helper${own('helper')}">${helper}</p>`}
            ${actions && html`<div class="qlmr-panel__actions${own('actions')}">${actions}</div>`}
          </header>`
      }
      <div class="qlmr-panel__body qlmr-panel__body--${padding}">${content}</div>
    </section>`;
}
