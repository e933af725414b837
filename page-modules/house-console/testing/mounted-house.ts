import type { HouseAdminOptions } from '#modules/house-console/house-host';
import { houseAdmin } from '#modules/house-console/mount-house-admin';
import { type Answer, settled } from '#modules/kit/frame/testing/fake-host';
import { inPage } from '#modules/organizer-hub/testing/mounted-hub';
import { type HouseRole, PERMISSION_DOMAINS } from '#shared/permissions/domains';

const { actions } = PERMISSION_DOMAINS.house;

export const member = (playerId: string, role: HouseRole = 'MEMBER', more: object = {}) => ({
  playerId,
  displayName: playerId,
  role,
  status: 'ACTIVE',
  permissions: { add: [], remove: [] },
  ...more,
});

/** A House as seen by a member with this role. The member's name is the role. */
export function sampleHouse(role: HouseRole, more: object = {}): object {
  return {
    id: 'h1',
    name: 'The Long Shots',
    tag: 'SHOT',
    emblemColor: '#AA00BB',
    description: 'We miss.',
    games: ['MTG'],
    joinPolicy: 'INVITE',
    ownerId: 'OWNER',
    viewerRole: role,
    viewerCan: actions[role],
    roster: [member('OWNER', 'OWNER'), member('OFFICER', 'OFFICER'), member('Pim'), member('Wren')],
    pending: [{ playerId: 'Basil', displayName: 'Basil' }],
    code: 'AB12',
    ...more,
  };
}

/** Mounts the console until the end of the test. Requires fake timers. */
export async function mountedHouse(
  answers: Readonly<Record<string, Answer>>,
  options: HouseAdminOptions = {},
) {
  const page = await inPage(answers, (root, api) =>
    houseAdmin.mount(root, { api, view: 'manage', houseId: 'h1', ...options }),
  );
  const { root, press } = page;
  return {
    ...page,
    buttons: (name: string) =>
      [...root.querySelectorAll('button')].filter((one) => one.textContent?.trim() === name),
    /** Presses a button and confirms its question. */
    async confirm(name: string) {
      await press(name);
      root.querySelector<HTMLElement>('[data-confirm=yes]')?.click();
      await settled();
    },
    /** Fills in the last field with this name. Forms to edit an entry come after the one for new entries. */
    fill(name: string, value: string | boolean) {
      const field = [...root.querySelectorAll<HTMLInputElement>(`[name="${name}"]`)].at(-1);
      if (!field) throw new Error(`There is no field ${name}`);
      if (typeof value === 'string') field.value = value;
      else field.checked = value;
    },
  };
}
