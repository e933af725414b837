/*
 * Provides the buttons that change a player's membership and the handlers behind them. A button
 * carries the player's id and name, and its handler asks for confirmation where a question is
 * defined, sends the action as a PATCH to the member's path and then refreshes the house. The
 * handlers differ just in their action and texts, so one builder makes them. A tab that draws
 * these buttons also has to list `memberEvents` in its `on`.
 */
import { type HouseDesk, houseChange, housePath, isChanging, sure } from '#modules/house-console/house-desk';
import { dropList } from '#modules/house-console/house-list';
import { pageEvents } from '#modules/kit/frame/page-events';
import { type ButtonOptions, button } from '#modules/kit/pieces/button';
import type { HouseMemberChange } from '#shared/api/houses';
import type { Markup } from '#shared/lib/markup';

/**
 * The data a button hands to its handler. The name is an empty string when the player has no
 * display name.
 */
interface Chosen {
  pid: string;
  name: string;
}

interface MemberChange {
  action: HouseMemberChange['action'];
  done: string;
  /** The confirmation question and the label of the button that confirms it. */
  ask?(name: string): [message: string, yes: string];
}

function memberChange({ action, done, ask }: MemberChange) {
  return houseChange<Chosen>({
    reloads(desk) {
      // The bans are a list of their own, so the loaded one is dropped here as well as refreshing
      // the house. Otherwise it could still show the state before the change.
      if (action === 'ban' || action === 'unban') dropList(desk, 'bans');
      return desk.refresh();
    },
    // Without `ask` there is no question, as for approving and unbanning. An empty name is
    // replaced first, which gives "Remove this player from the House?".
    ask: ({ name }) => (ask ? sure(...ask(name || 'this player')) : null),
    send: ({ pid }, desk) => desk.host.api('PATCH', housePath(desk, 'members', pid), { action }),
    failure: 'Could not update the member',
    done: () => done,
  });
}

const on = pageEvents<HouseDesk>()({
  actions: {
    'h-approve': memberChange({ action: 'approve', done: 'Request approved.' }),
    'h-deny': memberChange({
      // The service has no "deny": it removes the applicant like a member.
      action: 'kick',
      done: 'Request denied.',
      ask: (name) => [`Deny the request from ${name}?`, 'Deny'],
    }),
    'h-kick': memberChange({
      action: 'kick',
      done: 'Member removed.',
      ask: (name) => [`Remove ${name} from the House? They can ask to join again.`, 'Kick'],
    }),
    'h-ban': memberChange({
      action: 'ban',
      done: 'Player banned.',
      ask: (name) => [
        `Ban ${name} from the House? They are removed and can not rejoin until unbanned.`,
        'Ban',
      ],
    }),
    'h-unban': memberChange({ action: 'unban', done: 'Player unbanned.' }),
  },
});

export const memberEvents = on;

/**
 * The keys are the names of the actions above, and `memberButton` passes them on to `on.action`.
 * `as const` keeps them as literal types, so a name without an entry here is a type error.
 */
const LOOKS = {
  'h-approve': { label: 'Approve', accent: 'cyan' },
  'h-deny': { label: 'Deny', accent: 'orange' },
  'h-kick': { label: 'Kick', accent: 'orange' },
  'h-ban': { label: 'Ban', accent: 'orange' },
  'h-unban': { label: 'Unban', accent: 'cyan' },
} as const satisfies Record<string, { label: string; accent: ButtonOptions['accent'] }>;

/** A button that changes the membership of a listed player. */
export function memberButton(
  desk: HouseDesk,
  name: keyof typeof LOOKS,
  { playerId, displayName }: { playerId: string; displayName: string | null },
): Markup {
  const { label, accent } = LOOKS[name];
  // The keys `pid` and `name` have to match `Chosen`, which the handlers read. The button is
  // disabled while a change is being made on the desk.
  return button(label, {
    size: 'sm',
    accent,
    disabled: isChanging(desk),
    on: on.action(name, { pid: playerId, name: displayName ?? '' }),
  });
}
