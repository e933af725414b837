import { button, type Content } from '#modules/kit/pieces/button';
import { heading } from '#modules/kit/pieces/heading';
import { empty as drawEmpty, skeleton as drawSkeleton } from '#modules/kit/pieces/notices';
import { panel } from '#modules/kit/pieces/panel';
import { pill as drawPill, type PillOptions } from '#modules/kit/pieces/pill';
import { tabs as drawTabs } from '#modules/kit/pieces/tabs';
import { attributes, html, type Markup } from '#shared/lib/markup';
import { hasOwnKey } from '#shared/lib/records';
import { icon, type StoreHubIcon } from './icons';
import { safeHref } from './links';
import { screenStatus } from './texts';

/** Wraps the shared kit in the names, options and class names that pages of the store hub use. */

interface Pressed {
  /** The attributes of the handler: `on.action('publish', { id })`. */
  on?: Markup;
  /** `data-action` and other data attributes, for pages that have no event table. */
  action?: string;
  data?: Readonly<Record<string, unknown>>;
}

function leadOf({ on, action, data = {} }: Pressed): Markup {
  const own = Object.entries(data).filter(([key, value]) => /^[a-z][a-z0-9-]*$/.test(key) && value != null);
  const named = Object.fromEntries(own.map(([key, value]) => [`data-${key}`, String(value)]));
  return html`${on}${attributes({ ...named, 'data-action': action })}`;
}

/** Returns e.g. "qlmr-sh-btn qlmr-sh-btn--sm". */
function classes(piece: string, looks: readonly (string | false | undefined)[], cls?: string): string {
  const all = looks.filter(Boolean).map((look) => `${piece}--${look}`);
  return [piece, ...all, cls].filter(Boolean).join(' ');
}

export interface BtnOptions extends Pressed {
  kind?: 'primary' | 'accent';
  small?: boolean;
  cls?: string;
  icon?: StoreHubIcon;
  title?: string;
  /** Makes the button a link. If the URL isn't safe, it is drawn as disabled. */
  href?: string;
  disabled?: boolean;
}

export function btn(label: Content, options: BtnOptions = {}): Markup {
  const { kind, small, cls, icon: name, title, disabled } = options;
  const href = options.href === undefined ? undefined : safeHref(options.href);
  const isOff = href === '';
  return button(html`${name && icon(name)}<span>${label}</span>`, {
    ...(!isOff && { on: leadOf(options), title }),
    ...(kind === 'accent' ? { accent: 'cyan' } : { look: kind }),
    size: small ? 'sm' : undefined,
    className: classes('qlmr-sh-btn', [kind, small && 'sm', isOff && 'off'], cls),
    href,
    disabled,
  });
}

const TONES = {
  online: 'green',
  live: 'magenta',
  warn: 'gold',
  off: undefined,
} as const satisfies Record<string, PillOptions['tone']>;

export type PillKind = keyof typeof TONES | '';

export function pill(kind: PillKind, text: Content): Markup {
  const known = hasOwnKey(TONES, kind) && kind;
  return drawPill(text, {
    tone: known ? TONES[known] : undefined,
    className: classes('qlmr-sh-pill', [known]),
  });
}

/** Shows whether a TV is connected. */
export function screenStatusPill(screen: unknown): Markup {
  const { kind, text } = screenStatus(screen);
  return pill(kind, text);
}

/** The heading of a page, with its actions. */
export function pageHead(title: Content, sub?: Content, actionsHtml?: Content, eyebrow?: Content): Markup {
  return heading(title, {
    eyebrow,
    subtitle: sub,
    actions: actionsHtml,
    tone: 'magenta',
    className: 'qlmr-sh-head',
    partClasses: { title: 'qlmr-sh-h1', subtitle: 'qlmr-sh-mut', actions: 'qlmr-sh-head__act' },
  });
}

export interface CardOptions {
  title?: Content;
  sub?: Content;
  actionsHtml?: Content;
  cls?: string;
  /** No padding, for lists that reach the edges of the card. */
  isFlush?: boolean;
  /** Identifies the card across redraws, for pages where some cards come and go. */
  key?: string;
}

export function card(content: Content, options: CardOptions = {}): Markup {
  const { title, sub, actionsHtml, cls, isFlush, key } = options;
  return panel(
    {
      title,
      helper: (title || actionsHtml) && sub,
      actions: actionsHtml,
      padding: isFlush ? 'none' : 'md',
      className: classes('qlmr-sh-card', [], cls),
      partClasses: { title: 'qlmr-sh-h2', helper: 'qlmr-sh-mut', actions: 'qlmr-sh-card__act' },
      key,
    },
    content,
  );
}

export interface TabsOptions<Id extends string> {
  /** Returns the attributes that select a tab. Without it, tabs have `data-action="tab"` (or `action`). */
  on?: (id: Id) => Markup;
  action?: string;
  /** The accessible name. */
  label?: string;
  cls?: string;
}

export function tabs<Id extends string>(
  items: readonly { id: Id; label: string; count?: number }[],
  active: Id,
  { on, action = 'tab', label = 'Sections', cls }: TabsOptions<Id> = {},
): Markup {
  return drawTabs({
    name: `store-hub-${action}`,
    label,
    tabs: items.map(({ id, ...tab }) => ({ ...tab, value: id })),
    value: active,
    on: on ?? ((tab) => leadOf({ action, data: { tab } })),
    className: classes('qlmr-sh-tabs', [], cls),
    partClasses: { tab: 'qlmr-sh-tab', count: 'qlmr-sh-tab__n' },
  });
}

/** A toggle button. */
export function chip(label: Content, isOn: boolean, options: Pressed & { cls?: string } = {}): Markup {
  const className = classes('qlmr-sh-chip', [], [isOn && 'on', options.cls].filter(Boolean).join(' '));
  const state = attributes({ 'aria-pressed': String(isOn) });
  return button(label, { on: html`${leadOf(options)}${state}`, size: 'sm', className });
}

export interface EmptyOptions {
  title?: Content;
  actionHtml?: Content;
}

export function empty(text: Content, { title, actionHtml }: EmptyOptions = {}): Markup {
  return drawEmpty(text, { title, action: actionHtml, className: 'qlmr-sh-empty' });
}

export function skeleton(count?: number, cls?: string): Markup {
  const isCount = typeof count === 'number' && count > 0 && count < 20;
  return drawSkeleton({
    count: isCount ? Math.trunc(count) : 3,
    className: classes('qlmr-sh-skeleton', [], cls),
    label: null,
  });
}
