/*
 * Turns the hub's markup builders into functions that return plain strings. Labels, options and
 * lists from the caller first go through helpers such as `writtenText`, `recordOf` and `markupOf`,
 * then to the builder, whose `Markup` result becomes a string. Helpers that need no such wrapping
 * are handed on by reference. The lists of display themes, layouts and block keys come from the
 * `storeDisplays` library instead, looked up when a caller reads them.
 */
import { library } from '#modules/kit/frame/libraries';
import type { storeDisplaysModule } from '#shared/displays/store-displays';
import { listOf } from '#shared/lib/lists';
import { esc, type Markup, trustedMarkup } from '#shared/lib/markup';
import { isOneOf, recordOf, recordsIn } from '#shared/lib/records';
import { writtenText } from '#shared/lib/texts';
import { safeImageUrl, safeMediaUrl } from './asset-urls';
import { displayThumb } from './display-thumb';
import { fitStages } from './fit-stages';
import { icon } from './icons';
import { link, safeHref } from './links';
import * as pieces from './pieces';
import { can, canAny } from './rights';
import { type SetupItems, setupItems } from './setup-items';
import { fmtDate, fmtTime, initials, relTime, roleLabel, screenStatus } from './texts';

type Given<Options> = Partial<Options> | null;

/** Markup passed in by a registered page is trusted like the page's own code. */
function markupOf(given: unknown): Markup | null {
  // Empty text gives null, so that a piece sees a missing part and not an empty one.
  const text = writtenText(given);
  return text ? trustedMarkup(text) : null;
}

/**
 * The `[]` in the return type makes callers allow for an empty list.
 */
function published<Name extends 'THEMES' | 'LAYOUTS' | 'BLOCK_KEYS'>(name: Name) {
  return listOf(library('storeDisplays')[name] as readonly unknown[]) as
    | (typeof storeDisplaysModule)[Name]
    | [];
}

/**
 * The kit for registered pages of other hosts, with strings instead of `Markup`. Our own pages import the functions
 * directly.
 */
export const storeHubKit = {
  btn(label: unknown, options?: Given<pieces.BtnOptions>): string {
    // `kind` and `disabled` are taken out because they are checked; the other options pass through
    // unchanged. A kind other than "primary" or "accent" becomes undefined. With an `href`,
    // `disabled` has no effect: `{ href: '/a', disabled: true }` gives false.
    const { kind, disabled, ...given } = recordOf(options);
    return String(
      pieces.btn(writtenText(label), {
        ...given,
        kind: isOneOf(['primary', 'accent'], kind) ? kind : undefined,
        disabled: given.href === undefined && Boolean(disabled),
      }),
    );
  },
  pill: (kind: unknown, text: unknown) => String(pieces.pill(kind as pieces.PillKind, writtenText(text))),
  pageHead: (title: unknown, sub?: unknown, actionsHtml?: unknown) =>
    String(pieces.pageHead(writtenText(title), writtenText(sub), markupOf(actionsHtml))),
  card(content: unknown, options?: Given<pieces.CardOptions>): string {
    // Options other than these four are dropped. The two titles become text, while `actionsHtml`
    // stays markup.
    const { title, sub, actionsHtml, cls } = recordOf(options);
    const head = { title: writtenText(title), sub: writtenText(sub), actionsHtml: markupOf(actionsHtml) };
    return String(pieces.card(markupOf(content), { ...head, cls }));
  },
  tabs: (
    items: readonly { id: string; label: string; count?: number }[] | null,
    active?: unknown,
    options?: Given<pieces.TabsOptions<string>>,
  ) => String(pieces.tabs(recordsIn(items), writtenText(active), recordOf(options))),
  chip: (label: unknown, isOn?: unknown, options?: Parameters<typeof pieces.chip>[2] | null) =>
    String(pieces.chip(writtenText(label), Boolean(isOn), recordOf(options))),
  empty: (text: unknown, options?: Given<pieces.EmptyOptions>) =>
    String(pieces.empty(writtenText(text), { actionHtml: markupOf(recordOf(options).actionHtml) })),
  skeleton: (count?: number, cls?: string) => String(pieces.skeleton(count, cls)),
  icon: (name: string, cls?: string) => String(icon(name, cls)),
  screenStatusPill: (screen: unknown) => String(pieces.screenStatusPill(screen)),
  // Taking the parameters from the function's type keeps this wrapper in step with its signature.
  displayThumb: (...given: Parameters<typeof displayThumb>) => String(displayThumb(...given)),
  fitStages,
  fmtDate,
  fmtTime,
  relTime,
  screenStatus,
  initials,
  roleLabel,
  attr: esc,
  can,
  canAny,
  esc,
  link,
  safeHref,
  safeImageUrl,
  safeMediaUrl,
  /** Typed as `SetupItems`, because another host's version may use `viewerCan` to leave out steps. */
  setupItems: setupItems as SetupItems,
  // A getter, so the library is looked up on access and not while this module loads.
  get THEMES() {
    return published('THEMES');
  },
  get LAYOUTS() {
    return published('LAYOUTS');
  },
  get BLOCK_KEYS() {
    return published('BLOCK_KEYS');
  },
};
export type StoreHubKit = typeof storeHubKit;

/**
 * Merges the kit into the `Libraries` interface, which gives the library named `storeHub` its
 * type. This has no effect at run time.
 */
declare module '#modules/kit/frame/libraries' {
  interface Libraries {
    storeHub: { kit: typeof storeHubKit };
  }
}
