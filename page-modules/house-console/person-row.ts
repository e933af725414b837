/*
 * Draws players as rows with a picture, a name, chips and buttons, and wraps such rows in a list.
 * The caller supplies the chips and buttons, so one layout serves different tabs.
 */
import { hostRules } from '#modules/kit/frame/host-rules';
import { avatar } from '#modules/kit/pieces/avatar';
import type { Content } from '#modules/kit/pieces/button';
import { html, type Markup } from '#shared/lib/markup';
import type { HouseDesk } from './house-desk';
import '#modules/kit/staff/staff.css';

export interface Person {
  playerId: string;
  displayName: string | null;
  avatarUrl: string | null;
}

/** A row for a player, in the same style as the staff list. */
export function personRow(
  { host }: HouseDesk,
  { playerId, displayName, avatarUrl }: Person,
  { chips, buttons }: { chips: Content; buttons: Content },
): Markup {
  // A null name, or one that the host rules turn into an empty string, becomes "Unknown player".
  // The row's name and the label of its button group thus have text in either case.
  const name = hostRules.displayPlayerName(displayName ?? '') || 'Unknown player';
  const url = host.picture(avatarUrl);
  return html`
    <li class="qlmr-staff__row qlmr-oh-staffrow" data-key="${playerId}" data-pid="${playerId}">
      <span class="qlmr-oh-art${!url && ' qlmr-oh-art__ph'}">${avatar({ name, url })}</span>
      <div class="qlmr-staff__who"><span class="qlmr-staff__name qlmr-oh-staffrow__name">${name}</span> ${chips}</div>
      <div class="qlmr-staff__actions" role="group" aria-label="${name}">${buttons}</div>
    </li>`;
}

export const personList = (rows: readonly Markup[]) =>
  html`<ul class="qlmr-staff qlmr-oh-staff">${rows}</ul>`;
