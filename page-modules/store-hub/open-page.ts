/*
 * Opens and closes the pages of a hub. Opening looks the page up in a shared registry, asks its
 * gate, redraws the frame and then mounts the page in the element found there, with a context
 * built for that one opening. `hub.open` is the state the steps share: its object identity tells a
 * page whether it is still the open one, so it is replaced and not just changed when an opening
 * ends.
 */
import { attempt } from '#modules/kit/frame/host-api';
import { library } from '#modules/kit/frame/libraries';
import { toast } from '#modules/kit/pieces/toast';
import { qlmrNamespace } from '#shared/lib/qlmr';
import { isRecord, ownValue, recordOf } from '#shared/lib/records';
import type { StoreHubPageId } from '#shared/links/store-hub-routes';
import { storeHubKit } from './kit/store-hub-kit';
import {
  type RegisteredPage,
  type StoreHubPageContext,
  type StoreHubShell,
  TOAST_KINDS,
  type ToastKind,
} from './store-hub';

const FAILED = 'This page failed to load. Try again in a moment.';
const REFUSED = 'You do not have access to this page.';

const PAGE_ELEMENT = '.qlmr-sh-page';

const TOAST_MS = 5000;

/**
 * Gives each opening its own `key`, so the same page opened twice in a row gets two different
 * keys.
 */
let opened = 0;

/** All pages by id. Other modules may add to them at any time. */
export function storeHubPages(): Record<string, RegisteredPage> {
  const namespace = qlmrNamespace();
  if (!isRecord(namespace.storeHubPages)) namespace.storeHubPages = {};
  return namespace.storeHubPages as Record<string, RegisteredPage>;
}

/** The reason why the viewer may not open a page, or null. */
export function refusalOf(id: StoreHubPageId, viewerCan: readonly string[]): string | null {
  const page = ownValue(storeHubPages(), id);
  // An unknown id or a page without a gate counts as not refused.
  if (typeof page?.gate !== 'function') return null;
  try {
    const answer: unknown = page.gate(viewerCan);
    // Nothing but `true` itself admits the viewer. A non-empty string is shown as the reason,
    // while false, undefined or an empty string give the general refusal.
    if (answer === true) return null;
    return typeof answer === 'string' && answer !== '' ? answer : REFUSED;
  } catch {
    return FAILED;
  }
}

export function closePage(hub: StoreHubShell): void {
  const { open } = hub;
  // Cleared before the page's own cleanup runs, so its `alive()` is already false inside
  // `unmount`.
  hub.open = null;
  open?.closeQuestion?.();
  attempt(() => open?.handle?.unmount?.());
}

/** Opens the current page, closing it first if it is open. */
export function openPage(hub: StoreHubShell): void {
  closePage(hub);
  opened += 1;
  const open: StoreHubShell['open'] = {
    key: opened,
    refusal: refusalOf(hub.page, hub.shop?.viewerCan ?? []),
    context: null,
    handle: null,
  };
  hub.open = open;
  // The element is looked up after this redraw, as the new state of `hub.open` has to be drawn
  // first. If the redrawn frame has no such element, or the shop is not there yet, nothing is
  // mounted.
  hub.frame.redraw();
  const element = hub.frame.root.querySelector<HTMLElement>(PAGE_ELEMENT);
  const context = element && contextOf(hub, open);
  if (!context) return;
  open.context = context;
  try {
    const handle = ownValue(storeHubPages(), hub.page)?.mount?.(element, context);
    open.handle = isRecord(handle) ? handle : null;
  } catch {
    // `mount` has thrown. Replacing `hub.open` makes the page's `alive()` return false, which stops what it has
    // started.
    if (hub.open === open) hub.open = { ...open, refusal: FAILED, context: null };
    hub.frame.redraw();
  }
}

function contextOf(hub: StoreHubShell, open: StoreHubShell['open']): StoreHubPageContext | null {
  const { services, frame, shopId, shop, sentShop, params, cache } = hub;
  if (!shop || shopId === null) return null;
  return {
    ...services,
    // Compares identity and not ids, so reopening the same page also ends the old context.
    alive: () => frame.isOpen && hub.open === open,
    shopId,
    shop: sentShop,
    viewerCan: shop.viewerCan,
    params,
    nav: { go: hub.go, setParams: hub.setParams },
    kit: storeHubKit,
    cache,
    refreshShop: hub.refreshShop,
    confirm(message, options, onYes) {
      const { confirmDialog } = library('organizerHub');
      if (!confirmDialog || typeof onYes !== 'function') {
        tell('error', 'Confirmation is unavailable right now.');
        return;
      }
      const dialog = recordOf(confirmDialog(frame.root, message, options, onYes));
      const close = () => dialog.close?.();
      // Kept on the opening so that `closePage` can close a question the page has left unanswered.
      if (open) open.closeQuestion = close;
      frame.listeners.add(close);
    },
    toast: tell,
  };

  function tell(kind: ToastKind, text: string): void {
    // Report errors even after the hub has been closed.
    if (!frame.isOpen) {
      if (kind === 'error') toast({ tone: 'error', text });
      return;
    }
    // A kind that is not in `TOAST_KINDS` is shown as info.
    hub.toast = { kind: TOAST_KINDS.find((one) => one === kind) ?? 'info', text };
    frame.redraw();
    const clear = () => {
      hub.toast = null;
      frame.redraw();
    };
    frame.whenQuiet('toast', clear, TOAST_MS);
  }
}
