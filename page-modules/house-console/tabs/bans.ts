/*
 * Builds the tab of banned players, each drawn as a person row with the date of the ban and a
 * button to lift it. The list is loaded when the tab first needs it and kept after that.
 */
import type { HouseTab } from '#modules/house-console/house-desk';
import { houseList } from '#modules/house-console/house-list';
import { housePanel } from '#modules/house-console/house-pieces';
import { personList, personRow } from '#modules/house-console/person-row';
import { broughtBy } from '#modules/kit/frame/host-api';
import { hostRules } from '#modules/kit/frame/host-rules';
import { hubChip } from '#modules/organizer-hub/hub-pieces';
import { HouseBansAnswer } from '#shared/api/houses';
import { html } from '#shared/lib/markup';
import { memberButton, memberEvents } from './member-changes';

const banned = houseList({
  name: 'bans',
  read: (answer) => broughtBy(answer, HouseBansAnswer)?.bans,
  noneText: 'No one is banned from this House.',
  draw: (desk, items) =>
    personList(
      items.map((player) =>
        personRow(desk, player, {
          chips: html`${hubChip('Banned', 'warn')} ${hubChip(hostRules.houseBanDate(player.bannedAt), 'count')}`,
          buttons: memberButton(desk, 'h-unban', player),
        }),
      ),
    ),
});

/**
 * The unban button is drawn here, but this tab defines no handler of its own for it: without
 * `memberEvents` only the list's retry button would be handled.
 */
export const bans: HouseTab = {
  draw: (desk) => housePanel({ title: 'Banned players' }, banned.draw(desk)),
  on: [memberEvents, banned.on],
  load: banned.ensure,
};
