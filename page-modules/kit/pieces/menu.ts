import { attributes, html, type Markup } from '#shared/lib/markup';
import type { Content } from './button';
import { icon as drawIcon, type IconName } from './icon';
import './menu.css';

export interface MenuOptions {
  /** Must be unique in the page. */
  id: string;
  /** Accessible name of the trigger, and of the menu if `menuLabel` is omitted. */
  label: string;
  menuLabel?: string;
  /** `data-role` of the menu, for hosts and their scripts. */
  role?: string;
  /** Content of the trigger, by default three dots. */
  trigger?: Content;
  triggerClassName?: string;
  className?: string;
  /** Attributes that connect the trigger to a handler of its own, if it needs one. */
  on?: Markup;
}

/**
 * A button that opens a menu. Choosing an item, Escape and a press elsewhere close it. In long lists, pass null for
 * `items` until the trigger was pressed: drawing all menus would be slow.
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
  /** Set for actions that are hard to undo. */
  danger?: boolean;
}

export function menuItem(label: Content, { on, icon, disabled, danger }: MenuItemOptions): Markup {
  return html`
    <button type="button" role="menuitem"${attributes({ class: danger && 'is-danger', disabled })}${on}>${icon && drawIcon(icon)}${label}</button>`;
}
