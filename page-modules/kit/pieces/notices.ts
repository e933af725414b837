import { attributes, html, type Markup } from '#shared/lib/markup';
import { button, type Content } from './button';
import { icon as drawIcon, type IconName } from './icon';
import './empty-state.css';
import './form-message.css';
import './loading-line.css';
import './skeleton.css';
import './spinner.css';

export interface Message {
  tone: 'error' | 'neutral' | 'notice';
  text: string;
}

/** What came of something, said aloud by assistive technology too. Nothing without one. */
export function message(given: Message | null, own: Readonly<Record<string, unknown>> = {}): Markup | null {
  if (!given?.text) return null;
  const role = given.tone === 'error' ? 'alert' : 'status';
  return html`
    <p class="qlmr-form-message qlmr-form-message--${given.tone}" role="${role}" tabindex="-1"${attributes(own)}>${given.text}</p>`;
}

export interface EmptyOptions {
  icon?: IconName;
  title?: Content;
  /** A button or a link that does something about it. */
  action?: Content;
  className?: string;
}

/** Stands where there is nothing to show yet, and says why. */
export function empty(text: Content, { icon, title, action, className }: EmptyOptions = {}): Markup {
  return html`
    <div class="qlmr-empty${className && ` ${className}`}">
      ${icon && html`<span class="qlmr-empty__icon" aria-hidden="true">${drawIcon(icon)}</span>`}
      ${title && html`<p class="qlmr-empty__title">${title}</p>`}
      <p>${text}</p>
      ${action}
    </div>`;
}

/** Stands in the place of what could not be loaded. `on` leads to what tries it again. */
export function failed(text: Content, on?: Markup, retryLabel = 'Try again'): Markup {
  return html`
    <div class="qlmr-empty qlmr-empty--failed" role="alert">
      <span class="qlmr-empty__icon">${drawIcon('alert')}</span>
      <p>${text}</p>
      ${on && button(retryLabel, { on })}
    </div>`;
}

/** Stands in the place of what is being loaded. */
export function loading(text = 'Loading…'): Markup {
  return html`
    <p class="qlmr-loading-line" role="status"><span class="qlmr-spinner" aria-hidden="true"></span> ${text}</p>`;
}

export interface SkeletonOptions {
  /** How many things are likely to come. */
  count?: number;
  /** How high one of them is. */
  height?: string;
  /** The class of the list or grid that they will stand in. */
  className?: string;
  /** Said by screen readers; null where the host's own words tell of the wait. */
  label?: string | null;
}

/** Keeps the room of what is being loaded, so that nothing moves when it comes. */
export function skeleton({
  count = 3,
  height = '3.5rem',
  className,
  label = 'Loading…',
}: SkeletonOptions = {}): Markup {
  const item = html`<span class="qlmr-skeleton__item" style="height: ${height}"></span>`;
  const said = label === null ? { 'aria-hidden': 'true' } : { role: 'status' };
  return html`
    <div class="qlmr-skeleton${className && ` ${className}`}"${attributes(said)}>
      ${label && html`<span class="qlmr-unseen">${label}</span>`}
      ${Array.from({ length: count }, () => item)}
    </div>`;
}
