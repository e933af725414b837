/*
 * Draws the recent activity of the hub's record as a list with an icon, a text with its strong
 * parts in bold and the time passed, or a line saying that there is nothing new.
 */
import type { Visit } from '#shared/hub-ui/hub';
import { hubIcon } from '#shared/hub-ui/hub-pieces';
import { relativeTimeShort } from '#shared/hub-ui/hub-texts';
import { html, type Markup } from '#shared/lib/markup';
import { empty } from '#shared/ui/kit/notices';
import { panel } from '#shared/ui/kit/panel';
import { activityModel } from '#shared/ui/page-module/hub-core';

export function activityPanel({ record }: Visit): Markup {
  // An entry without a model becomes an empty list and drops out, so the panel counts as empty
  // when no entry can be shown.
  const activities = record.activity.flatMap((entry) => activityModel(entry) ?? []);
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
