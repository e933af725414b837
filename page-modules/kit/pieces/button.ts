import { attributes, html, type Markup } from '#shared/lib/markup';
import { safeLink } from '#shared/lib/urls';
import { icon as drawIcon, type IconName } from './icon';

/** Content of a component. Plain text is escaped. */
export type Content = string | number | Markup | readonly Markup[] | false | null | undefined;

export interface ButtonOptions {
  /** Attributes that connect the button to its handler, from `pageEvents`. */
  on?: Markup;
  look?: 'primary' | 'danger' | 'ghost';
  accent?: 'cyan' | 'gold' | 'orange' | 'magenta' | 'green' | 'red';
  size?: 'sm' | 'lg';
  icon?: IconName;
  /** Makes it the submit button of its form. */
  submits?: boolean;
  disabled?: boolean;
  /** For paging buttons on the first or last page. Unlike `disabled`, it keeps the focus on the button. */
  isAtEnd?: boolean;
  title?: string;
  /** Makes it a link. With an unsafe URL the link is drawn disabled. */
  href?: string;
  className?: string;
}

export function button(label: Content, options: ButtonOptions = {}): Markup {
  const { on, look, accent, size, icon, submits, disabled, isAtEnd, title, href, className } = options;
  const looks = [look, size].map((name) => name && ` qlmr-btn--${name}`);
  const shared = html`class="qlmr-btn${looks}${className && ` ${className}`}"${attributes({ 'data-accent': accent, title })}`;
  const content = html`${icon && drawIcon(icon)}${label}`;
  if (href === undefined) {
    const type = submits ? 'submit' : 'button';
    return html`<button type="${type}" ${shared}${attributes({ disabled, 'aria-disabled': isAtEnd && 'true' })}${on}>${content}</button>`;
  }
  const address = safeLink(href);
  if (!address || disabled) return html`<a ${shared} aria-disabled="true">${content}</a>`;
  return html`<a ${shared} href="${address}"${/^http/i.test(address) && html` rel="noopener"`}${on}>${content}</a>`;
}

/** A row of buttons at the end of a form, dialog or notice. */
export function buttonRow(...buttons: Content[]): Markup {
  return html`<div class="qlmr-actions">${buttons}</div>`;
}
