/*
 * Draws a record as a `<dl>` with one keyed `<div>` per entry, in the object's key order, which
 * puts integer-like labels first.
 */
import { html, type Markup } from '#shared/lib/markup';
import type { Content } from './button';
import './facts.css';

/** A list of labels with values. */
export function facts(
  entries: Readonly<Record<string, Content>>,
  look: 'boxes' | 'columns' = 'boxes',
): Markup {
  return html`
    <dl class="qlmr-facts qlmr-facts--${look}">
      ${Object.entries(entries).map(([label, value]) => html`<div data-key="${label}"><dt>${label}</dt> <dd>${value}</dd></div>`)}
    </dl>`;
}
