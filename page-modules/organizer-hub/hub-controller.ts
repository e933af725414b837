import { askBeforeLeaving, askToLeave } from '#modules/kit/frame/ask-before-leaving';
import { broughtBy } from '#modules/kit/frame/host-api';
import { handlerIn, type PageEvents, pageEvents } from '#modules/kit/frame/page-events';
import { PageFrame } from '#modules/kit/frame/page-frame';
import { dropQuestions } from '#modules/kit/frame/questions';
import type { Content } from '#modules/kit/pieces/button';
import { failed, skeleton } from '#modules/kit/pieces/notices';
import { OrganizerHubRecord } from '#shared/api/organizer-hub';
import { attributes, html, type Markup } from '#shared/lib/markup';
import type { Place, Section, SectionPart, Visit } from './hub';
import type { HubHost } from './hub-host';
import { hubNav } from './hub-nav';

/** The state of a mounted hub. */
export interface HubState extends Pick<Visit, 'host' | 'frame' | 'go' | 'open' | 'refresh'> {
  place: Place;
  /** Null until loaded. */
  record: OrganizerHubRecord | null;
  /** The record or the code of the section could not be loaded. */
  hasFailed: boolean;
  /** The question to ask before the hub is closed, or null if there is no unsaved input. */
  unsaved(): string | null;
}

/** The differences between the complete hub and a single embedded section. */
export interface HubKind<Given extends Visit> {
  start: Place;
  /** Resolves a requested place. Returns null if it is outside of this hub. */
  reach(wish: Place, record: OrganizerHubRecord | null): Place | null;
  sectionAt(place: Place): SectionPart<Given> | undefined;
  /** Adds data from the current record to a visit. Returns null if the viewer has no access to the section. */
  complete(visit: Visit): Given | null;
  draw(hub: HubState, body: Markup): Markup;
  /** Shown instead of a section without access. */
  drawClosed(): Content;
}

/** Relative times, such as "5m ago", must be redrawn regularly. */
const REDRAW_MS = 30_000;

const on = pageEvents<HubState>()({
  actions: {
    retry(_, hub) {
      hub.hasFailed = false;
      return hub.refresh();
    },
  },
});

/** Mounts a hub and loads the viewer's record. */
export function hubController<Given extends Visit>(
  root: HTMLElement,
  host: HubHost,
  kind: HubKind<Given>,
): HubState {
  const frame = new PageFrame(root);
  const brought = new Map<SectionPart<Given>, Section<Given>>();
  const staying = new Map<Section<Given>, Given>();
  let shown: { section: Section<Given>; visit: Given } | null = null;
  let isClosed = false;

  const hub: HubState = {
    host,
    frame,
    place: kind.start,
    record: null,
    hasFailed: false,

    go(tab, view, params) {
      if (!frame.isOpen) return;
      const { id, shopId } = params ?? {};
      const wish = { tab, view: view || '', id: id || '', shopId: shopId || '' };
      const place = kind.reach(wish, hub.record);
      if (!place) return;
      hub.place = place;
      if (hub.record) enter(hub.record);
      frame.redraw();
      host.navigate(place.tab, place.view || null, { id: place.id || null, shopId: place.shopId || null });
    },

    open(tab, view, params) {
      const leave = () => hub.go(tab, view, params);
      if (!askToLeave({ frame }, frame.unsaved(), leave)) leave();
    },

    unsaved: () => shown?.section.unsaved?.(shown.visit) ?? null,

    async refresh() {
      const answer = await frame.ask(host.api('GET', '/organizer/hub'), 'hub');
      if (!answer) return;
      const record = broughtBy(answer, OrganizerHubRecord);
      hub.hasFailed = !record;
      if (record) follow(record);
    },
  };

  function leave(): void {
    const left = shown;
    shown = null;
    dropQuestions(frame);
    left?.section.leave?.(left.visit);
  }

  /** Opens the section of the current place, or loads its code first. */
  function enter(record: OrganizerHubRecord): void {
    const { place, go, open, refresh } = hub;
    const part = kind.sectionAt(place);
    const section = part && brought.get(part);
    leave();
    isClosed = !part;
    if (!section) {
      if (part) void bring(part);
      return;
    }
    const left = staying.get(section);
    const visit = kind.complete(
      left ? Object.assign(left, { record }) : { host, frame, place, record, go, open, refresh },
    );
    isClosed = !visit;
    if (!visit) return;
    shown = { section, visit };
    if (section.stays) staying.set(section, visit);
    void section.load?.(visit);
  }

  async function bring(part: SectionPart<Given>): Promise<void> {
    try {
      const section = await frame.ask(part());
      if (!section) return;
      brought.set(part, section);
      if (hub.record && !shown) enter(hub.record);
    } catch {
      if (kind.sectionAt(hub.place) === part) hub.hasFailed = true;
    }
  }

  function follow(record: OrganizerHubRecord): void {
    hub.record = record;
    const place = kind.reach(hub.place, record) ?? hub.place;
    if (!shown || place !== hub.place) {
      hub.place = place;
      enter(record);
      return;
    }
    shown.visit.record = record;
    if (kind.complete(shown.visit)) void shown.section.follow?.(shown.visit);
    else enter(record);
  }

  function drawBody(): Content {
    if (shown) return shown.section.draw(shown.visit);
    if (isClosed) return kind.drawClosed();
    return !hub.hasFailed && skeleton({ height: '7rem', label: 'Loading the hub…' });
  }

  const ofSection: PageEvents<HubState> = {
    handlerOf(eventKind, control) {
      if (!shown) return;
      const { section, visit } = shown;
      const handler = handlerIn(section.on ?? [], eventKind, control);
      return handler && ((given) => handler(given, visit, control));
    },
  };

  frame.show(hub, {
    draw: () =>
      kind.draw(
        hub,
        html`
          <div class="qlmr-oh-body" data-key="${hub.place.tab} ${hub.place.view} ${hub.place.id}" data-tab="${hub.place.tab}"${attributes({ 'aria-busy': !hub.record && !hub.hasFailed && 'true' })}>
            ${
              hub.hasFailed &&
              failed(
                html`<b>Could not load the hub</b><br>Something went wrong reaching the server.`,
                on.action('retry'),
                'Try Again',
              )
            }
            ${drawBody()}
          </div>`,
      ),
    events: [on, hubNav, ofSection],
  });
  askBeforeLeaving(frame, hub.unsaved);
  frame.every(REDRAW_MS, () => frame.redraw());
  frame.listeners.add(leave);
  const first = kind.sectionAt(kind.start);
  if (first) void bring(first);
  void hub.refresh();
  return hub;
}
