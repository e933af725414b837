/*
 * Shows the players banned from the House, each with the date of the ban and a button to lift it.
 * The button belongs to `memberEvents` and the list's retry to `banned.on`, so the tab registers
 * both.
 */
import { HouseBansAnswer } from '#shared/api/houses';
import type { HouseTab } from '#shared/house-ui/house-desk';
import { houseList } from '#shared/house-ui/house-list';
import { housePanel } from '#shared/house-ui/house-pieces';
import { personList, personRow } from '#shared/house-ui/person-row';
import { hubChip } from '#shared/hub-ui/hub-pieces';
import { html } from '#shared/lib/markup';
import { broughtBy } from '#shared/ui/page-module/host-api';
import { houseBanDate } from '#shared/ui/page-module/hub-core';
import { memberButton, memberEvents } from './member-changes';

const banned = houseList({
  name: 'bans',
  // Undefined when the answer holds no bans to read; an error notice then shows only if no list
  // has come before.
  read: (answer) => broughtBy(answer, HouseBansAnswer)?.bans,
  noneText: 'No one is banned from this House.',
  draw: (desk, items) =>
    personList(
      items.map((player) =>
        personRow(desk, player, {
          chips: html`${hubChip('Banned', 'warn')} ${hubChip(houseBanDate(player.bannedAt), 'count')}`,
          buttons: memberButton(desk, 'h-unban', player),
        }),
      ),
    ),
});

/** Who can't come back to the house. */
export const bans: HouseTab = {
  draw: (desk) => housePanel({ title: 'Banned players' }, banned.draw(desk)),
  on: [memberEvents, banned.on],
  ensure: banned.ensure,
};
