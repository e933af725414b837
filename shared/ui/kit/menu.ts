import { attributes, html, type Markup } from '#shared/lib/markup';
import type { Content } from './button';
import { icon as drawIcon, type IconName } from './icon';
import './menu.css';

export interface MenuOptions {
  /** Has to be the only one of its name in the page. */
  id: string;
  /** Names the trigger and its menu. */
  label: string;
  /** What the trigger shows: by default three dots. */
  trigger?: Content;
  triggerClassName?: string;
  className?: string;
}

/** A button that opens a menu. It is closed by whatever is chosen in it, by Escape and by a press elsewhere. */
export function menu(options: MenuOptions, items: readonly Content[]): Markup {
  const { id, label, trigger = drawIcon('more'), className } = options;
  const { triggerClassName = 'qlmr-btn qlmr-btn--ghost qlmr-btn--sm qlmr-btn--icon' } = options;
  return html`
    <button type="button" class="${triggerClassName}" aria-haspopup="menu" aria-label="${label}"
      popovertarget="${id}">${trigger}</button>
    <div id="${id}" popover class="qlmr-menu-layer qlmr-menu${className && ` ${className}`}" role="menu"
      aria-label="${label}" tabindex="-1">${items}</div>`;
}

export interface MenuItemOptions {
  on: Markup;
  icon?: IconName;
  disabled?: boolean;
  /** What it does is hard to take back. */
  danger?: boolean;
}

export function menuItem(label: Content, { on, icon, disabled, danger }: MenuItemOptions): Markup {
  return html`
    <button type="button" role="menuitem"${attributes({ class: danger && 'is-danger', disabled })}${on}>${icon && drawIcon(icon)}${label}</button>`;
}
