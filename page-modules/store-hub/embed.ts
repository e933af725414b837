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
  /** Passes changed URL parameters to the module. Without this method the module is restarted instead. */
  followAddress?(params: StoreHubParams): void;
}

/** What is shown if a module failed to start. */
interface Unavailable {
  text: Content;
  /** Additional text for a toast. */
  toast?: string;
}

interface Embedding {
  /** Throws if the module isn't installed on the page. */
  start(element: HTMLElement): Partial<Embedded> | null | undefined;
  unavailable: Unavailable;
}

const embeds = kept((_: StoreVisit) => ({
  drawn: new Map<string, Embedding>(),
  /** By the element they are mounted in. */
  running: new Map<HTMLElement, Embedded>(),
}));

/** Embeds another page module. It keeps running as long as it is drawn with the same key. */
function embed(visit: StoreVisit, key: string, embedding: Embedding): Markup {
  embeds(visit).drawn.set(key, embedding);
  return html`<div class="qlmr-sh-embed" data-key="${key}" data-embed="${key}">${skeleton(3)}</div>`;
}

/** Starts the modules that the last redraw has added, and unmounts those it has removed. */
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

/** Returns the question to ask before unsaved changes of embedded modules are lost, or null if there are none. */
export function unsavedWithin(visit: StoreVisit): string | null {
  return [...embeds(visit).running.keys()].map(unsavedIn).find(Boolean) ?? null;
}

/** Calls `leave`, after a confirmation if an embedded module has unsaved changes. */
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

/** Errors thrown by a module of another host must not break the page. */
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
  /** The views that the section may switch to by itself. By default only `view`. */
  views?: readonly string[];
  /** Called whenever the section has changed something on the service. */
  onChange?(): void;
  unavailable?: Unavailable;
}

function need<T>(member: T | undefined): T {
  if (member === undefined) throw new Error('The module is not installed on this page');
  return member;
}

const FAILED: Unavailable = { text: 'This part of the page failed to load. Try again in a moment.' };

/** Wraps the host's request functions, to call `onChange` after each successful change. */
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

/** The host's options for the organizers' hub, restricted to this shop and section. */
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

/** Embeds a section of the organizers' hub for this shop. */
export function hubSection(visit: StoreVisit, section: EmbeddedSection): Markup {
  const { tab, view, id, unavailable = FAILED } = section;
  return embed(visit, `${tab} ${view} ${id ?? ''}`, {
    start: (element) =>
      need(library('organizerHub').mountSection)(element, hubSectionOptions(visit, section)),
    unavailable,
  });
}

/** Embeds the tournament console for this shop's tournaments. */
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

/** Embeds another page of the store hub. Both share the URL parameters. */
export function hostedPage(
  visit: StoreVisit,
  id: StoreHubPageId,
  place: string,
  unavailable: string,
): Markup {
  return embed(visit, `${place} ${id}`, {
    start(element) {
      const page = storeHubPages()[id];
      if (!page?.mount) throw new Error(`No registered page with the id ${id}`);
      const context: StoreHubPageContext = {
        ...visit,
        // Getters, so that both pages see the shop after either of them has reloaded it.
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

/** Passes the new URL parameters to the embedded page. If it has no `followAddress`, it is mounted again. */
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
