/*
 * Shows the shop event of a tournament as a chip. `loadEventTitle` fetches the title into state
 * kept for the desk, and `eventChip` reads it from there. Until a title is known, the chip shows
 * the tournament's name.
 */
import { kept } from '#modules/kit/frame/kept';
import { shopPath } from '#modules/kit/frame/shop-path';
import { pill } from '#modules/kit/pieces/pill';
import { html, type Markup } from '#shared/lib/markup';
import { filledText, read, record } from '#shared/lib/reading';
import { isRecord } from '#shared/lib/records';
import type { Desk } from './desk';

const EventTitle = record({ title: filledText });

const eventInfo = kept(() => ({ eventId: '', title: '' }));

/** Loads the title of the shop event that the tournament belongs to. */
export async function loadEventTitle(desk: Desk): Promise<void> {
  const { event } = desk.tournament;
  const state = eventInfo(desk);
  // Each successful poll calls this again, so an event whose id is already stored isn't requested
  // a second time.
  if (!event?.id || !event.shopId || state.eventId === event.id) return;
  // Stored before the request, so that a poll during it doesn't send another one.
  Object.assign(state, { eventId: event.id, title: '' });
  const path = shopPath(event.shopId, 'events', event.id);
  const answer = await desk.frame.ask(desk.console.host.api('GET', path), 'event title');
  if (!answer?.ok) return;
  // The title may be in `{ event: { title } }` or directly in `{ title }`.
  const found = isRecord(answer.data) && isRecord(answer.data.event) ? answer.data.event : answer.data;
  const { success, output } = read(EventTitle, found);
  if (success) state.title = output.title;
}

export function eventChip(desk: Desk): Markup | null {
  const { event, name } = desk.tournament;
  if (!event?.id) return null;
  const text = pill(`Event: ${eventInfo(desk).title || name || 'Event'}`);
  const address = desk.console.host.eventLink(event.id, event.shopId);
  return address
    ? html`<a class="qlmr-tn-chip" data-role="event-link" href="${address}">${text}</a>`
    : html`<span class="qlmr-tn-chip" data-role="event-link">${text}</span>`;
}
