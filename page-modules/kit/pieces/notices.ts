import { attributes, html, type Markup } from '#shared/lib/markup';
import { type ButtonOptions, button, type Content } from './button';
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

/** The result of an action, read out by screen readers, too. Draws nothing if there is no text. */
export function message(given: Message | null, own: Readonly<Record<string, unknown>> = {}): Markup | null {
  if (!given?.text) return null;
  const role = given.tone === 'error' ? 'alert' : 'status';
  return html`
    <p class="qlmr-form-message qlmr-form-message--${given.tone}" role="${role}" tabindex="-1"${attributes(own)}>${given.text}</p>`;
}

export interface EmptyOptions {
  icon?: IconName;
  title?: Content;
  /** A button or link that helps, for example to add the first entry. */
  action?: Content;
  className?: string;
}

/** Placeholder for an empty list or page. */
export function empty(text: Content, { icon, title, action, className }: EmptyOptions = {}): Markup {
  return html`
    <div class="qlmr-empty${className && ` ${className}`}">
      ${icon && html`<span class="qlmr-empty__icon" aria-hidden="true">${drawIcon(icon)}</span>`}
      ${title && html`<p class="qlmr-empty__title">${title}</p>`}
      <p>${text}</p>
      ${action}
    </div>`;
}

/** Placeholder for data that failed to load. `on` connects the retry button to its handler. */
export function failed(
  text: Content,
  on?: Markup,
  retryLabel = 'Try again',
  { look }: Pick<ButtonOptions, 'look'> = {},
): Markup {
  return html`
    <div class="qlmr-empty qlmr-empty--failed" role="alert">
      <span class="qlmr-empty__icon">${drawIcon('alert')}</span>
      <p>${text}</p>
      ${on && button(retryLabel, { on, look })}
    </div>`;
}

/** Placeholder for data that is being loaded. */
export function loading(text = 'Loading…'): Markup {
  return html`
    <p class="qlmr-loading-line" role="status"><span class="qlmr-spinner" aria-hidden="true"></span> ${text}</p>`;
}

export interface SkeletonOptions {
  /** The expected number of entries. */
  count?: number;
  height?: string;
  /** Class of the list or grid that will hold the entries. */
  className?: string;
  /** Text for screen readers. Null if the host announces the loading itself. */
  label?: string | null;
}

/** Reserves the space of entries that are being loaded, so that the layout doesn't jump. */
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
