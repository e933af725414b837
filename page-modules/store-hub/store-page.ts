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

/** An open page: the context of its `draw` and its handlers. Pages keep their own state with `kept`. */
export interface StoreVisit extends SafeContext {
  readonly frame: PageFrame;
  /** Reloads the data of the page. */
  refresh(): Promise<void>;
}

/** The current time, from the host's clock if it has one. */
export const nowOn = ({ now = serviceNow }: StoreVisit): number => now();

/** Creates an event table whose controls get a `data-field`, by which scripts of the host find them. */
export const storeEvents = () => pageEvents<StoreVisit>({ namesFields: true });

/** A page of the store hub: what it draws, its event handlers and the data it loads. */
export interface StorePage {
  draw(visit: StoreVisit): Content;
  on?: readonly PageEvents<StoreVisit>[];
  /** Loads the page's data. Called when it opens and after changes. */
  load?(visit: StoreVisit): unknown;
  /** Called when `visit.params` have changed, for pages with `followsAddress`. */
  update?(visit: StoreVisit): unknown;
  /** Returns the question to ask before unsaved changes are lost, or null if there are none. */
  unsaved?(visit: StoreVisit): string | null;
  /** Drops the unsaved changes. Called after the user has confirmed to leave without them. */
  discard?(visit: StoreVisit): void;
  /** Called after each redraw, e.g. to mount other modules. */
  afterDraw?(visit: StoreVisit): void;
}

export interface PagePart {
  id: StoreHubPageId;
  title: string;
  /** Viewers with at least one of these rights may open the page. If there are none, all staff may. */
  needs: readonly ShopAction[];
  /** Shown to viewers who may not open it. */
  refusal: string;
  /** Imports the page's code on its first visit. */
  load(): Promise<StorePage>;
  /** Call the page's `update` when the parameters in the address change. By default the page is opened again. */
  followsAddress?: true;
  /** The page shows the shop's events, so the shop is reloaded when the page opens. */
  showsEvents?: true;
  /** Additional properties of the registered page, for use by other modules. */
  published?: Readonly<Record<string, unknown>>;
}

/** Creates the entry for `QLMR.storeHubPages`, without loading the page's code. */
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

/** Caches of shops for which a page has been opened before. Their record may be outdated. */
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
        // While the page's code is loading, `page` is null. It will start with the current `params`.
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
