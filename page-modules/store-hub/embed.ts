import { askToLeave } from '#modules/kit/frame/ask-before-leaving';
import {
  attempt,
  type HostApi,
  type HostRequest,
  type HostUpload,
  hostRequest,
} from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import { library } from '#modules/kit/frame/libraries';
import { ownElements } from '#modules/kit/frame/page-root';
import { erase, redraw } from '#modules/kit/frame/redraw';
import { unsavedIn } from '#modules/kit/frame/unsaved';
import type { Content } from '#modules/kit/pieces/button';
import { failed } from '#modules/kit/pieces/notices';
import type { SectionMountOptions } from '#modules/organizer-hub/embedded-section';
import type { ConsoleMountOptions } from '#modules/tournament-console/console-host';
import { html, type Markup } from '#shared/lib/markup';
import { recordOf } from '#shared/lib/records';
import type { StoreHubPageId, StoreHubParams } from '#shared/links/store-hub-routes';
import { skeleton } from './kit/pieces';
import { storeHubPages } from './open-page';
import type { StoreHubPageContext } from './store-hub';
import type { StoreVisit } from './store-page';

interface Embedded {
  unmount(): void;
  /** Set if the module failed to start. */
  hasFailed?: true;
  /** Shows other parameters of the address. Without it the module is started again. */
  followAddress?(params: StoreHubParams): void;
}

/** What is said in the place of a module that couldn't be started. */
interface Unavailable {
  text: Content;
  /** Said at the foot of the hub, too. */
  toast?: string;
}

interface Embedding {
  /** Throws where its module is missing. */
  start(element: HTMLElement): Partial<Embedded> | null | undefined;
  unavailable: Unavailable;
}

const embeds = kept((_: StoreVisit) => ({
  drawn: new Map<string, Embedding>(),
  /** By their elements. */
  running: new Map<HTMLElement, Embedded>(),
}));

/** Another page module within the page. It stays for as long as it's drawn under the same key. */
function embed(visit: StoreVisit, key: string, embedding: Embedding): Markup {
  embeds(visit).drawn.set(key, embedding);
  return html`<div class="qlmr-sh-embed" data-key="${key}" data-embed="${key}">${skeleton(3)}</div>`;
}

/** Starts what a drawing brought, and ends what it took away. */
export function followEmbeds(visit: StoreVisit): void {
  const { drawn, running } = embeds(visit);
  for (const [element, module] of running) {
    if (visit.frame.root.contains(element)) continue;
    running.delete(element);
    module.unmount();
  }
  for (const element of ownElements(visit.frame.root, '[data-embed]')) {
    const embedding = drawn.get(element.dataset.embed ?? '');
    if (embedding && !running.has(element)) running.set(element, run(visit, element, embedding));
  }
}

/** Makes the next redraw start the embedded modules again that failed to start. */
export function retryEmbeds(visit: StoreVisit): void {
  const { running } = embeds(visit);
  for (const [element, { hasFailed }] of running) {
    if (!hasFailed) continue;
    running.delete(element);
    erase(element);
  }
}

export function endEmbeds(visit: StoreVisit): void {
  const { running } = embeds(visit);
  for (const module of running.values()) module.unmount();
  running.clear();
}

/** The question before something unsaved is lost in what the page embeds; null when nothing would be. */
export function unsavedWithin(visit: StoreVisit): string | null {
  return [...embeds(visit).running.keys()].map(unsavedIn).find(Boolean) ?? null;
}

/** Takes away what the page embeds, once nothing unsaved is lost by it. */
export function leaveEmbedded(visit: StoreVisit, leave: () => void): void {
  if (!askToLeave(visit, unsavedWithin(visit), leave)) leave();
}

function run(visit: StoreVisit, element: HTMLElement, { start, unavailable }: Embedding): Embedded {
  try {
    return safeModule(start(element));
  } catch {
    redraw(element, html`${unavailable.text && failed(unavailable.text)}`);
    if (unavailable.toast) visit.toast('error', unavailable.toast);
    return { unmount() {}, hasFailed: true };
  }
}

/** Whatever others make of a module, the page goes on. */
function safeModule(given: Partial<Embedded> | null | undefined): Embedded {
  const module = recordOf(given);
  return {
    unmount: () => attempt(() => module.unmount?.()),
    ...(module.followAddress && { followAddress: (params) => attempt(() => module.followAddress?.(params)) }),
  };
}

export interface EmbeddedSection
  extends Pick<SectionMountOptions, 'navigate' | 'onLeave' | 'initial' | 'announce' | 'links'> {
  tab: 'shop' | 'events';
  view: string;
  id?: string | null;
  /** What it may show without leaving it; the view alone when left out. */
  views?: readonly string[];
  /** Told whenever the section has changed something on the service. */
  onChange?(): void;
  unavailable?: Unavailable;
}

function need<T>(member: T | undefined): T {
  if (member === undefined) throw new Error('The page has no such module');
  return member;
}

const FAILED: Unavailable = { text: 'This part of the page failed to load. Try again in a moment.' };

/** The host's requests, and word of those that change something. */
function heard({ api, upload }: { api?: HostApi; upload?: HostUpload }, onChange: () => void) {
  const hear = <Args extends unknown[]>(request: HostRequest<Args>): HostRequest<Args> => {
    const send = hostRequest<Args>(request);
    return async (...args) => {
      const answer = await send(...args);
      if (answer.ok && args[0] !== 'GET') onChange();
      return answer;
    };
  };
  return { ...(api && { api: hear(api) }), ...(upload && { upload: hear(upload) }) };
}

/** Those of the host, for a section that is only about this shop. */
function hubSectionOptions(visit: StoreVisit, section: EmbeddedSection): SectionMountOptions {
  const { tab, view, id, views = [view], onChange, unavailable: _, ...told } = section;
  const host = { api: visit.api, ...visit.hubOptions };
  return {
    ...host,
    ...(onChange && heard(host, onChange)),
    ...told,
    section: { tab, view, id, views, shopId: visit.shopId },
  };
}

/** A section of the organizers' hub about this shop. */
export function hubSection(visit: StoreVisit, section: EmbeddedSection): Markup {
  const { tab, view, id, unavailable = FAILED } = section;
  return embed(visit, `${tab} ${view} ${id ?? ''}`, {
    start: (element) =>
      need(library('organizerHub').mountSection)(element, hubSectionOptions(visit, section)),
    unavailable,
  });
}

/** The tournament console, where the tournaments that are created are this shop's. */
export function tournamentConsole(
  visit: StoreVisit,
  initial: NonNullable<ConsoleMountOptions['initial']>,
  navigate: ConsoleMountOptions['navigate'],
  onChange: () => void,
): Markup {
  const text = "The tournament console couldn't start.";
  return embed(visit, `console ${initial.view} ${initial.tournamentId ?? ''}`, {
    start(element) {
      const { consoleOptions = {}, cache } = visit;
      return need(library('tournamentConsole').mount)(element, {
        ...consoleOptions,
        ...heard(consoleOptions, () => {
          cache.invalidate('summary');
          onChange();
        }),
        initial,
        navigate,
      });
    },
    unavailable: { text, toast: text },
  });
}

/** Another of the hub's pages within this one, in a place of its own. The address is for both of them. */
export function hostedPage(
  visit: StoreVisit,
  id: StoreHubPageId,
  place: string,
  unavailable: string,
): Markup {
  return embed(visit, `${place} ${id}`, {
    start(element) {
      const page = storeHubPages()[id];
      if (!page?.mount) throw new Error(`There is no page ${id}`);
      const context: StoreHubPageContext = {
        ...visit,
        // Whichever of them loads the shop anew does so for both.
        get shop() {
          return visit.given.shop;
        },
        get viewerCan() {
          return visit.viewerCan;
        },
      };
      const handle = recordOf(page.mount(element, context) || null);
      return {
        unmount: () => handle.unmount?.(),
        ...(handle.update && {
          followAddress(params) {
            context.params = params;
            handle.update?.(params);
          },
        }),
      };
    },
    unavailable: { text: unavailable },
  });
}

/** Has the page within follow the address. One that can't is opened anew. */
export function leadHostedPage(visit: StoreVisit): void {
  const { running } = embeds(visit);
  for (const [element, module] of running) {
    if (module.followAddress) {
      module.followAddress(visit.params);
      continue;
    }
    running.delete(element);
    module.unmount();
    element.replaceChildren();
  }
}
