/*
 * Draws the list of recent activity in the hub. The host's rules turn each entry of the record
 * into an icon, a time and text parts, and this panel only lays them out.
 */
import { hostRules } from '#modules/kit/frame/host-rules';
import { empty } from '#modules/kit/pieces/notices';
import { panel } from '#modules/kit/pieces/panel';
import type { Visit } from '#modules/organizer-hub/hub';
import { hubIcon } from '#modules/organizer-hub/hub-pieces';
import { relativeTimeShort } from '#modules/organizer-hub/hub-texts';
import { html, type Markup } from '#shared/lib/markup';

export function activityPanel({ record }: Visit): Markup {
  // An entry without a model becomes an empty list, which `flatMap` drops. The empty notice
  // therefore also appears if entries exist but none can be shown.
  const activities = record.activity.flatMap((entry) => hostRules.activityModel(entry) ?? []);
  return panel(
    { title: 'Recent activity', key: 'activity' },
    activities.length === 0
      ? empty('Nothing new yet.')
      : html`
        <ul class="qlmr-oh-activity">
          ${activities.map(
            ({ icon, at, parts }) => html`
              <li>
                ${hubIcon(icon)}
                <span>${parts.map(({ text, strong }) => (strong ? html`<b>${text}</b>` : text))}</span>
                <time class="qlmr-oh-note">${relativeTimeShort(at)}</time>
              </li>`,
          )}
        </ul>`,
  );
}
