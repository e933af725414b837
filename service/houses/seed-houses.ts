/*
 * Builds the sample Houses from a fixed table. The table names players by their key in the cast
 * and gives times as offsets in days or hours, so it holds no player objects and no dates.
 * seedHouses resolves both against the cast and the moment it receives, fills in the optional
 * lists and hands the result to newHouse. Invitations go through newInvite, which is exported so
 * that they are made the same way elsewhere.
 */
import { randomUUID } from 'node:crypto';
import { DAY_MS, HOUR_MS } from '#shared/lib/dates';
import type { HouseRole } from '#shared/permissions/domains';
import type { Cast } from '../players/players';
import { type House, type HouseInvite, newHouse, newMember } from './house';

/**
 * Tying names to the keys of the cast makes a misspelled player in the table a compile error
 * instead of an undefined map key.
 */
type Somebody = keyof Cast;

/**
 * The fields picked from House are optional and are passed on as they are. One that a seed leaves
 * out is absent from the object given to newHouse, not set to undefined.
 */
interface SeedHouse
  extends Partial<
    Pick<
      House,
      | 'description'
      | 'emblemColor'
      | 'games'
      | 'joinPolicy'
      | 'playstyle'
      | 'recruiting'
      | 'region'
      | 'type'
      | 'visibility'
    >
  > {
  id: string;
  name: string;
  tag: string;
  code: string;
  ageDays: number;
  /**
   * The order of the entries matters: it decides who joined when, so the owner has to come first.
   */
  members: Partial<Record<Somebody, HouseRole>>;
  requests?: readonly Somebody[];
  bans?: readonly Somebody[];
  invites?: readonly (readonly [inviter: Somebody, invited: Somebody])[];
  announcements?: readonly { by: Somebody; hoursAgo: number; text: string; pinned?: boolean }[];
  events?: readonly {
    name: string;
    type: string;
    /**
     * Rounded up to the next full hour when the House is built, so an event can start up to an
     * hour later than this says.
     */
    inHours: number;
    location?: string;
    maxPlayers?: number;
    going?: readonly Somebody[];
  }[];
}

/**
 * The entries follow rules that the types don't check: ids, tags and codes are unique, and each
 * House has exactly one owner. Whoever writes an announcement, sends an invitation or goes to an
 * event is a member, while players who ask to join, are banned or are invited are not.
 */
const SEED_HOUSES: readonly SeedHouse[] = [
  {
    id: 'critical-misses',
    name: 'Thursday Night Critical Misses',
    tag: 'MISS',
    code: 'ROLL1S',
    ageDays: 210,
    emblemColor: '#FF4FC1',
    description:
      'We roll, we miss, we make tea.\n\nThursdays at eight. Whoever loses chooses the game for next week.',
    visibility: 'PRIVATE',
    joinPolicy: 'REQUEST',
    region: 'us-central',
    games: ['DICE_THRONE', 'MTG'],
    playstyle: 'CASUAL',
    members: { juniper: 'OWNER', otto: 'OFFICER', pim: 'MEMBER', thistle: 'MEMBER' },
    requests: ['basil', 'wren'],
    bans: ['lou'],
    invites: [['juniper', 'saffron']],
    announcements: [
      { by: 'juniper', hoursAgo: 24 * 12, text: 'Bring your own dice. Mine have had enough.', pinned: true },
      { by: 'otto', hoursAgo: 26, text: 'Week ten starts half an hour later: my oven is booked.' },
    ],
    events: [
      { name: 'Critical Misses game night', type: 'game-night', inHours: 26, going: ['otto', 'pim'] },
      {
        name: 'The Great Reroll',
        type: 'tournament',
        inHours: 24 * 9,
        location: 'The Crooked Lantern, back room',
        maxPlayers: 8,
        going: ['thistle'],
      },
    ],
  },
  {
    id: 'double-sleeved',
    name: 'The Double-Sleeved',
    tag: 'SLV',
    code: 'SLEEVE',
    ageDays: 340,
    emblemColor: '#1FEAFF',
    description: 'Cards first, then snacks, and never both at once.',
    joinPolicy: 'REQUEST',
    region: 'us-east',
    games: ['MTG', 'LORCANA'],
    playstyle: 'COMPETITIVE',
    recruiting: true,
    members: { wren: 'OWNER', saffron: 'MEMBER', marlo: 'MEMBER' },
    invites: [['wren', 'juniper']],
    announcements: [
      { by: 'wren', hoursAgo: 50, text: 'Draft night needs a sixth. Saffron, this means you.' },
    ],
    events: [{ name: 'Draft night', type: 'game-night', inHours: 75, maxPlayers: 6, going: ['saffron'] }],
  },
  {
    id: 'open-table',
    name: 'The Open Table',
    tag: 'OPEN',
    code: 'CHAIRS',
    ageDays: 45,
    emblemColor: '#2FEF98',
    description: 'Sit down, play, come back. No sign-ups, no attendance, no grudges.',
    joinPolicy: 'OPEN',
    games: ['DICE_THRONE', 'LORCANA', 'POKEMON_TCG', 'UNMATCHED'],
    playstyle: 'BOTH',
    recruiting: true,
    members: { thistle: 'OWNER', basil: 'EVENT_ORGANIZER', fern: 'MEMBER', pim: 'MEMBER', saffron: 'MEMBER' },
    events: [{ name: 'Teach me your favourite', type: 'meetup', inHours: 50, going: ['basil', 'fern'] }],
  },
  {
    id: 'lantern-regulars',
    name: 'Lantern Regulars',
    tag: 'GLOW',
    code: 'KETTLE',
    ageDays: 120,
    emblemColor: '#FFD233',
    description: 'For those who have a chair at the shop that everybody knows is theirs.',
    type: 'LOCAL',
    joinPolicy: 'INVITE',
    region: 'us-central',
    games: ['WARHAMMER_40K', 'STARGRAVE'],
    playstyle: 'CASUAL',
    members: { otto: 'OWNER', fern: 'OFFICER', wren: 'MEMBER' },
  },
  {
    id: 'last-legs',
    name: 'Last Legs Battle Club',
    tag: 'LEGS',
    code: 'STOMPY',
    ageDays: 15,
    emblemColor: '#FF7A2E',
    description: 'Small robots, long walks. We paint on Sundays and regret it on Mondays.',
    type: 'LOCAL',
    joinPolicy: 'OPEN',
    region: 'eu',
    games: ['ALPHA_STRIKE', 'HEAVY_GEAR_BLITZ'],
    playstyle: 'COMPETITIVE',
    members: { basil: 'OWNER', wren: 'OFFICER' },
  },
];

const INVITE_DAYS = 7;

/**
 * The expiry is counted from the given moment, not from the system clock: with a time of 1 May,
 * 10:00 UTC, the invitation ends on 8 May, 10:00 UTC. The type of the argument leaves the id, the
 * expiry and the declined flag to this function.
 */
export function newInvite(given: Pick<HouseInvite, 'inviter' | 'player'>, now: Date): HouseInvite {
  const expiresAt = new Date(now.getTime() + INVITE_DAYS * DAY_MS);
  return { id: randomUUID(), expiresAt, isDeclined: false, ...given };
}

/**
 * Rounds up, so the result is never earlier than the given time: 14:20 UTC becomes 15:00, and
 * exactly 15:00 stays as it is.
 */
function atFullHour(time: Date): Date {
  return new Date(Math.ceil(time.getTime() / HOUR_MS) * HOUR_MS);
}

/** Sample Houses of every kind, one of them run by JuniperVale. */
export function seedHouses(cast: Cast, now: Date): House[] {
  // Negative hours lie in the past. All offsets go through the same moment, which keeps the order
  // of the dates in a House consistent.
  const inHours = (hours: number) => new Date(now.getTime() + hours * HOUR_MS);

  return SEED_HOUSES.map(({ ageDays, ...seed }) => {
    // Takes apart the fields that need resolving, so that only plain ones remain in the rest
    // object. The empty defaults let a seed such as Lantern Regulars leave out requests, events
    // and the others.
    const {
      members,
      requests = [],
      bans = [],
      invites = [],
      announcements = [],
      events = [],
      ...given
    } = seed;
    const createdAt = inHours(-24 * ageDays);
    // Object.entries types its keys as plain strings, hence the cast. It keeps the order in which
    // the names were written, and the index becomes the number of weeks after the founding. In
    // Last Legs, 15 days old, basil joined 15 days ago and wren 8 days ago. Math.min below keeps a
    // young House with many members from having some who join in the future.
    const somebody = Object.entries(members) as [Somebody, HouseRole][];
    // Requests are spaced five hours apart, the first being the newest: basil asked 5 hours ago
    // and wren 10. Bans are dated 30 days back and events were created 30 hours ago, so a seed
    // that has either must be older than that.
    return newHouse({
      ...given,
      isSample: true,
      createdAt,
      // One member joined each week, the founder first.
      members: new Map(
        somebody.map(([name, role], weeks) => [
          cast[name],
          newMember(role, new Date(Math.min(createdAt.getTime() + weeks * 7 * DAY_MS, now.getTime()))),
        ]),
      ),
      requests: new Map(requests.map((name, index) => [cast[name], inHours(-5 * (index + 1))])),
      bans: new Map(bans.map((name) => [cast[name], inHours(-24 * 30)])),
      invites: invites.map(([inviter, player]) =>
        newInvite({ inviter: cast[inviter], player: cast[player] }, now),
      ),
      announcements: announcements.map(({ by, hoursAgo, text, pinned = false }) => ({
        id: randomUUID(),
        author: cast[by],
        text,
        pinned,
        createdAt: inHours(-hoursAgo),
        editedAt: null,
      })),
      events: events.map(({ name, type, inHours: hours, location, maxPlayers, going = [] }) => ({
        id: randomUUID(),
        name,
        type,
        startsAt: atFullHour(inHours(hours)),
        endsAt: null,
        location: location ?? null,
        maxPlayers: maxPlayers ?? null,
        imageUrl: null,
        going: new Set(going.map((player) => cast[player])),
        createdAt: inHours(-30),
      })),
    });
  });
}
