import { askBeforeLeaving, askToLeave } from '#modules/kit/frame/ask-before-leaving';
import { handlerIn, type PageEvents, pageEvents } from '#modules/kit/frame/page-events';
import { PageFrame } from '#modules/kit/frame/page-frame';
import { tellUnsaved } from '#modules/kit/frame/unsaved';
import type { Content } from '#modules/kit/pieces/button';
import { failed } from '#modules/kit/pieces/notices';
import { listOf } from '#shared/lib/lists';
import { html } from '#shared/lib/markup';
import { serviceNow } from '#shared/lib/now';
import { recordOf } from '#shared/lib/records';
import { type StoreHubPageId, type StoreHubParams, storeHubParams } from '#shared/links/store-hub-routes';
import type { ShopAction } from '#shared/permissions/action-labels';
import { endEmbeds, followEmbeds, unsavedWithin } from './embed';
import { skeleton } from './kit/pieces';
import { canAny } from './kit/rights';
import { type SafeContext, safeContext } from './page-context';
import type { StoreHubCache } from './store-cache';
import type { RegisteredPage, RegisteredPageHandle, StoreHubPageContext } from './store-hub';

/** An open page: what it draws, and what its handlers are given. What it keeps for itself stands in `kept`. */
export interface StoreVisit extends SafeContext {
  readonly frame: PageFrame;
  /** Loads anew what the page shows. */
  refresh(): Promise<void>;
}

/** By the clock that the page was given, if it was given one. */
export const nowOn = ({ now = serviceNow }: StoreVisit): number => now();

/** The table of what the controls of a page do, whose fields others find by their names. */
export const storeEvents = () => pageEvents<StoreVisit>({ namesFields: true });

/** A page of the store hub: what it draws, what its controls do and what it loads. */
export interface StorePage {
  draw(visit: StoreVisit): Content;
  /** The tables of its controls. */
  on?: readonly PageEvents<StoreVisit>[];
  /** Loads what it shows: when it opens, and after changes. */
  load?(visit: StoreVisit): unknown;
  /** Called when `visit.params` have changed, for pages with `followsAddress`. */
  update?(visit: StoreVisit): unknown;
  /** The question before something unsaved is lost; null when nothing would be. */
  unsaved?(visit: StoreVisit): string | null;
  /** Drops the unsaved changes. Called after the user has confirmed to leave without them. */
  discard?(visit: StoreVisit): void;
  /** For what only scripts can do to the page, as to mount another module in it. */
  afterDraw?(visit: StoreVisit): void;
}

export interface PagePart {
  id: StoreHubPageId;
  title: string;
  /** Whoever may do one of these may open it; all staff may when there are none. */
  needs: readonly ShopAction[];
  /** Said to all others. */
  refusal: string;
  /** Its code comes with the first visit. */
  load(): Promise<StorePage>;
  /** Call the page's `update` when the parameters in the address change. By default the page is opened again. */
  followsAddress?: true;
  /** It shows the events of the shop: those of now, however long ago the hub was opened. */
  showsEvents?: true;
  /** What others may call without it: it stands beside the page where pages are registered. */
  published?: Readonly<Record<string, unknown>>;
}

/** What the hub knows of a page before it was opened. */
export function registeredPage(part: PagePart): RegisteredPage {
  const { id, title, needs, refusal, published } = part;
  return {
    id,
    title,
    gate: (viewerCan) =>
      (needs.length > 0 ? canAny(viewerCan, needs) : listOf(viewerCan).length > 0) || refusal,
    mount: (element, context) => openStorePage(element, context, part),
    ...published,
  };
}

/** Of the shops whose record was loaded for a page that was opened already. */
const opened = new WeakSet<StoreHubCache>();

function openStorePage(
  element: HTMLElement,
  context: StoreHubPageContext,
  { load, followsAddress, showsEvents }: PagePart,
): RegisteredPageHandle {
  const isShopNew = !opened.has(context.cache);
  opened.add(context.cache);
  const frame = new PageFrame(element);
  const on = pageEvents<StoreVisit>()({ actions: { 'load-page': () => open() } });
  let page: StorePage | null = null;
  let hasFailed = false;

  const visit: StoreVisit = Object.assign(safeContext(context, frame), {
    frame,
    async refresh() {
      await page?.load?.(visit);
    },
  });
  async function open(): Promise<void> {
    hasFailed = false;
    try {
      page = await load();
    } catch {
      hasFailed = true;
    }
    if (!frame.isOpen) return;
    frame.redraw();
    void visit.refresh();
  }
  const drawWaiting = () =>
    hasFailed
      ? failed('This page failed to load. Try again in a moment.', on.action('load-page'), 'Try Again')
      : skeleton(4);

  frame.show(visit, {
    draw: () => html`${page ? page.draw(visit) : drawWaiting()}`,
    events: [
      {
        handlerOf: (kind, control) => handlerIn([on, ...(page?.on ?? [])], kind, control),
      },
    ],
    afterDraw() {
      followEmbeds(visit);
      page?.afterDraw?.(visit);
    },
  });
  void open();
  if (showsEvents && !isShopNew) void frame.ask(visit.refreshShop().then((shop) => shop ?? {}));
  askBeforeLeaving(frame, () => page?.unsaved?.(visit) ?? unsavedWithin(visit));
  tellUnsaved(element, () => frame.unsaved());

  return {
    unmount() {
      endEmbeds(visit);
      frame.close();
    },
    ...(followsAddress && {
      update(params: StoreHubParams) {
        visit.params = storeHubParams(recordOf(params));
        // Until the page's code has come there is nothing that follows: it begins with what is told by then.
        void page?.update?.(visit);
        frame.redraw();
      },
    }),
    canLeave(proceed) {
      return !askToLeave(visit, frame.unsaved(), () => {
        page?.discard?.(visit);
        proceed();
      });
    },
  };
}
