import type { ConsoleMountOptions, ConsoleView } from '#shared/console-ui/console-host';
import type { SectionMountOptions } from '#shared/hub-ui/embedded-section';
import { html, type Markup } from '#shared/lib/markup';
import { failed } from '#shared/ui/kit/notices';
import { type HostRequest, hostRequest } from '#shared/ui/page-module/host-api';
import { kept } from '#shared/ui/page-module/kept';
import { ownElements } from '#shared/ui/page-module/page-root';
import { redraw } from '#shared/ui/page-module/redraw';
import type { HubVisit } from './hub-page';
import { skeleton } from './kit/pieces';

interface Embedded {
  unmount(): void;
  /** What to ask before it is ended, or null. */
  unsaved?(): string | null;
}

type Start = (element: HTMLElement) => Promise<Embedded>;

const embeds = kept((_: HubVisit) => ({
  starts: new Map<string, Start>(),
  /** By their elements. */
  running: new Map<HTMLElement, Embedded>(),
}));

/** Another page module within the page. It stays for as long as it's drawn under the same key. */
function embed(visit: HubVisit, key: string, start: Start): Markup {
  embeds(visit).starts.set(key, start);
  return html`<div class="qlmr-sh-embed" data-key="${key}" data-embed="${key}">${skeleton(3)}</div>`;
}

/** Starts what a drawing brought, and ends what it took away. */
export function followEmbeds(visit: HubVisit): void {
  const { starts, running } = embeds(visit);
  for (const [element, module] of running) {
    if (visit.frame.root.contains(element)) continue;
    running.delete(element);
    module.unmount();
  }
  for (const element of ownElements(visit.frame.root, '[data-embed]')) {
    const start = starts.get(element.dataset.embed ?? '');
    if (start && !running.has(element)) running.set(element, run(element, start));
  }
}

export function endEmbeds(visit: HubVisit): void {
  const { running } = embeds(visit);
  for (const module of running.values()) module.unmount();
  running.clear();
}

/** The question before something unsaved is lost in what the page embeds; null when nothing would be. */
export function unsavedWithin(visit: HubVisit): string | null {
  const questions = [...embeds(visit).running.values()].map((module) => module.unsaved?.());
  return questions.find(Boolean) ?? null;
}

function run(element: HTMLElement, start: Start): Embedded {
  let isWanted = true;
  let module: Embedded | null = null;
  start(element).then(
    (started) => {
      module = started;
      if (!isWanted) started.unmount();
    },
    () => redraw(element, failed('This part of the page failed to load. Try again in a moment.')),
  );
  return {
    unmount() {
      isWanted = false;
      module?.unmount();
    },
    unsaved: () => module?.unsaved?.() ?? null,
  };
}

export interface EmbeddedSection
  extends Pick<SectionMountOptions, 'navigate' | 'onLeave' | 'initial' | 'announce'> {
  tab: 'shop' | 'events';
  view: string;
  id?: string | null;
  /** What it may show without leaving it; the view alone when left out. */
  views?: readonly string[];
  /** Told whenever the section has changed something on the service. */
  onChange?(): void;
}

/** The host's requests, and word of those that change something. */
function heard({ hubOptions, api }: HubVisit, onChange: () => void) {
  const hear = <Args extends unknown[]>(request: HostRequest<Args>): HostRequest<Args> => {
    const send = hostRequest<Args>(request);
    return async (...args) => {
      const answer = await send(...args);
      if (answer.ok && args[0] !== 'GET') onChange();
      return answer;
    };
  };
  const { upload } = hubOptions;
  return { api: hear(hubOptions.api ?? api), ...(upload && { upload: hear(upload) }) };
}

/** A section of the organizers' hub about this shop. */
export function hubSection(visit: HubVisit, section: EmbeddedSection): Markup {
  const { tab, view, id, views = [view], onChange, ...told } = section;
  return embed(visit, `${tab} ${view} ${id ?? ''}`, async (element) => {
    const hub = await visit.modules.organizerHub();
    return hub.mountSection(element, {
      ...visit.hubOptions,
      ...(onChange && heard(visit, onChange)),
      ...told,
      section: { tab, view, id, views, shopId: visit.shopId },
    });
  });
}

/** The tournament console, where the tournaments that are created are this shop's. */
export function tournamentConsole(
  visit: HubVisit,
  initial: { view: ConsoleView; tournamentId?: string },
  navigate: ConsoleMountOptions['navigate'],
): Markup {
  return embed(visit, `console ${initial.view} ${initial.tournamentId ?? ''}`, async (element) => {
    const console = await visit.modules.tournamentConsole();
    const { shopId, shop } = visit;
    return console.mount(element, {
      ...visit.consoleOptions,
      initial: { ...initial, shopId, shopName: shop.name },
      navigate,
    });
  });
}
