import { attributes, html, type Markup } from '#shared/lib/markup';
import type { Content } from './button';
import { icon as drawIcon, type IconName } from './icon';
import './menu.css';

export interface MenuOptions {
  /** Has to be the only one of its name in the page. */
  id: string;
  /** Names the trigger and, without a name of its own, its menu. */
  label: string;
  menuLabel?: string;
  /** By which hosts and their scripts find the menu. */
  role?: string;
  /** What the trigger shows: by default three dots. */
  trigger?: Content;
  triggerClassName?: string;
  className?: string;
  /** The attributes that lead to a handler of the trigger's own. */
  on?: Markup;
}

/**
 * A button that opens a menu. It is closed by whatever is chosen in it, by Escape and by a press elsewhere. A long list
 * of them is drawn faster when each has items only once its trigger was pressed: until then they are null.
 */
export function menu(options: MenuOptions, items: readonly Content[] | null): Markup {
  const { id, label, menuLabel = label, role, trigger = drawIcon('more'), className, on } = options;
  const { triggerClassName = 'qlmr-btn qlmr-btn--ghost qlmr-btn--sm qlmr-btn--icon' } = options;
  return html`
    <button type="button" class="${triggerClassName}" aria-haspopup="menu" aria-label="${label}"
      popovertarget="${id}"${on}>${trigger}</button>
    ${
      items &&
      html`
        <div id="${id}" popover class="qlmr-menu-layer qlmr-menu${className && ` ${className}`}" role="menu"
          aria-label="${menuLabel}" tabindex="-1"${attributes({ 'data-role': role })}>${items}</div>`
    }`;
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
