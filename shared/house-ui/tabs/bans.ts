import { HouseBansAnswer } from '#shared/api/houses';
import type { HouseTab } from '#shared/house-ui/house-desk';
import { houseList } from '#shared/house-ui/house-list';
import { personRow } from '#shared/house-ui/person-row';
import { hubChip } from '#shared/hub-ui/hub-pieces';
import { html } from '#shared/lib/markup';
import { panel } from '#shared/ui/kit/panel';
import { broughtBy } from '#shared/ui/page-module/host-api';
import { houseBanDate } from '#shared/ui/page-module/hub-core';
import { memberButton, memberEvents } from './member-changes';

const banned = houseList({
  name: 'bans',
  read: (answer) => broughtBy(answer, HouseBansAnswer)?.bans,
  noneText: 'No one is banned from this House.',
  draw: (desk, items) => html`
    <ul class="qlmr-staff">
      ${items.map((player) =>
        personRow(desk, player, {
          chips: html`${hubChip('Banned', 'warn')} ${hubChip(houseBanDate(player.bannedAt), 'count')}`,
          buttons: memberButton(desk, 'unban', player),
        }),
      )}
    </ul>`,
});

/** Who can't come back to the house. */
export const bans: HouseTab = {
  draw: (desk) => panel({ title: 'Banned players' }, banned.draw(desk)),
  on: [memberEvents, banned.on],
  enter: banned.load,
  follow: banned.load,
};
