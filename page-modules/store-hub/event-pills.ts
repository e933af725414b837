import { costText, entryText, seatsText } from '#modules/kit/frame/event-words';
import type { LinkedTournament, ShopEventSummary } from '#shared/api/shop-events';
import { html, type Markup } from '#shared/lib/markup';
import { wordsOfKey } from '#shared/lib/texts';
import { link } from './kit/links';
import { type BtnOptions, btn, pill } from './kit/pieces';
import { can } from './kit/rights';
import type { StoreVisit } from './store-page';

/** The tournament of an event; null until it has a join code, with which players can find it. */
export function tournamentOf({ tournament }: Pick<ShopEventSummary, 'tournament'>): LinkedTournament | null {
  return tournament?.joinCode ? tournament : null;
}

/** Pills with the number of sign-ups and the price, as far as they are known. */
export function eventPills(event: Pick<ShopEventSummary, 'tournament' | 'cost'>): Markup {
  const { cost } = event;
  const tournament = tournamentOf(event);
  const price = costText(cost);
  if (!tournament) return html`${price && pill('', price)}`;
  const { status, count, cap, entryType } = tournament;
  const seats = seatsText(count, cap);
  const entry = entryText(tournament);
  return html`
    ${status && pill('', wordsOfKey(status))}
    ${seats && pill('', seats)}
    ${entry && pill(entryType === 'paid' ? 'warn' : '', entry)}`;
}

/** A link to sign up for an event's tournament. There is none once it is over. */
export function signUpLink(
  { links }: StoreVisit,
  { id, joinCode, status }: LinkedTournament,
  look: BtnOptions = {},
): Markup | false {
  const href = link(links, 'tournamentSignup', joinCode, id) || `/t/${encodeURIComponent(joinCode)}`;
  const isOver = status === 'complete' || status === 'cancelled';
  return !isOver && btn('Sign Up', { small: true, ...look, href });
}

export function consoleLink(
  { links, viewerCan }: StoreVisit,
  { id }: LinkedTournament,
  label = 'Console',
): Markup | false {
  const href = id !== '' && can(viewerCan, 'event.edit') && link(links, 'tournamentConsole', id);
  return href ? btn(label, { small: true, href }) : false;
}
