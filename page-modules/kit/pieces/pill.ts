/*
 * Draws a small inline badge. Its tone and extra class only add class names, so the look is left
 * to style sheets.
 */
import { html, type Markup } from '#shared/lib/markup';
import type { Content } from './button';

export interface PillOptions {
  tone?: 'cyan' | 'gold' | 'magenta' | 'green' | 'red';
  className?: string;
}

/** A small badge with a word or number. */
export function pill(text: Content, { tone, className }: PillOptions = {}): Markup {
  return html`<span class="qlmr-badge${tone && ` qlmr-badge--${tone}`}${className && ` ${className}`}">${text}</span>`;
}
