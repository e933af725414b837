/*
 * Provides the answers of a minimal service as a table from call descriptions to handlers, merged
 * from one group for each area of the client. Groups without state are constants. Those that
 * remember something are functions whose variables live in closures, so another call to
 * `agreedCalls` starts with an empty shop, tournament and House, while the lobby belongs to the
 * caller. Handlers change these objects in place, and later reads return the same objects. Where
 * the client needs no content, empty values show how little it can do with.
 */
import type { Ask, Calls, Fields } from './agreement';

/** Id → name. The id is also the password and the token. */
export const PLAYERS: Record<string, string> = { ada: 'Ada', bo: 'Bo' };

/** All calls that the client may send. There is one object of each kind (shop, House, …). */
export function agreedCalls(lobby: Fields): Calls {
  // The groups are spread into one record, so a description that occurred in two of them would
  // take its handler from the later one.
  return {
    ...account(),
    ...frame,
    ...home,
    ...profile,
    ...lobbies(lobby),
    ...shop(),
    ...tournament(),
    ...house(),
  };
}

function account(): Calls {
  // The default covers a missing id. An id that isn't in `PLAYERS` gives a player without a name
  // instead of an error.
  const player = (id = '') => ({ id, displayName: PLAYERS[id], tosVersion: '1.8' });
  return {
    'POST! /api/auth/login username password': ({ fields }) => ({
      token: fields.username,
      player: player(fields.username),
    }),
    'GET /api/auth/me': ({ who }) => player(who),
    'GET! /api/legal/version': () => ({ version: '1.8' }),
    'POST /api/me/safety-capture-consent version': ({ fields }) => ({
      safetyCaptureConsentVersion: fields.version,
    }),
    'GET /api/players/:id': ({ path }) => player(path.id),
  };
}

/**
 * These three are shared by many calls. The list and the record are created anew for each answer,
 * so no two answers share an object.
 */
const nothing = () => undefined;
const emptyList = () => [];
const emptyRecord = () => ({});

const frame: Calls = {
  'GET /api/me/live-game': emptyRecord,
  'GET /api/conversations': emptyList,
  'GET /api/conversations/requests': emptyRecord,
  'GET /api/evidence-requests/pending': emptyList,
  'GET /api/friends': emptyList,
  'GET /api/friends/requests': emptyList,
  'GET /api/friends/presence': emptyRecord,
  'GET /api/me/house-invites': emptyRecord,
  'GET! /api/packs': emptyList,
  'GET! /api/sample-data/notice': emptyRecord,
};

const home: Calls = {
  'GET! /api/lobbies/counts': emptyRecord,
  'GET! /api/lobbies visibility': emptyList,
  'GET /api/stats/platform': emptyRecord,
  'GET /api/me/area': emptyRecord,
  'GET? /api/events sort? lat? lng?': emptyRecord,
  'GET! /api/feed': emptyRecord,
  'GET /api/feed/events': emptyRecord,
  'GET /api/stats/:id': emptyRecord,
};

const profile: Calls = {
  'PATCH /api/players/:id displayName tagline bio location links tags bannerKey postalCode? shareDecksCollection?':
    nothing,
  'GET /api/stats/:id/heroes': emptyList,
  'GET /api/stats/:id/games': emptyList,
  'GET /api/stats/:id/history limit': emptyList,
  'GET /api/reviews/player/:id': emptyRecord,
  'GET /api/reviews/player/:id/recent': emptyList,
  'GET /api/players/:id/tournaments': emptyList,
  'GET /api/players/:id/profile': emptyRecord,
};

const lobbies = (lobby: Fields): Calls => ({
  'POST /api/lobbies hostName settings playerId title visibility hostless': ({ fields }) => {
    // Changes the caller's object instead of replacing it, so whoever holds the lobby sees its
    // host and settings. The code was chosen by the caller and stays as it is.
    Object.assign(lobby, { hostId: fields.playerId, settings: fields.settings });
    return { code: lobby.code, playerId: fields.playerId };
  },
  'GET /api/lobbies/:code': nothing,
});

/** A shop owned by Ada. */
function shop(): Calls {
  // `events` starts empty and is filled by the call that creates an event; lists and details of
  // the shop then include it, as they return this object.
  const shop = { id: 'lantern', name: 'The Lantern', events: [] as Fields[] };
  // Added to the shop's details for the owner alone, so other players get no role or permissions
  // with them.
  const staff = { viewerRole: 'OWNER', viewerCan: ['event.create'] };
  const isOwner = ({ who }: Ask) => who === 'ada';
  // Undefined until someone signs up. JSON leaves such a field out, so `me` is an empty record
  // before that.
  let registration: Fields | undefined;
  return {
    'GET /api/shops page q? game? categories? openNow? hasEvents? zip? lat? lng?': () => ({ shops: [shop] }),
    'GET! /api/config/maps': emptyRecord,
    'GET /api/shops/:id': (ask) => (isOwner(ask) ? { ...shop, ...staff } : shop),
    'GET! /api/shops/:id/tournaments': emptyRecord,
    'GET /api/feeds': emptyRecord,
    'GET /api/feeds/:kind/:key/posts cursor?': emptyRecord,
    'GET /api/events/:id': () => ({ event: shop.events[0], shop: { id: shop.id }, me: { registration } }),
    'POST /api/shops/:id/events/:event/register displayName note?': () => {
      // There is one registration for the whole shop, not one per player or event: after Bo signs
      // up, Ada's view of the event has it as well.
      registration = { status: 'approved' };
    },

    'GET /api/me/shops': (ask) => ({ shops: isOwner(ask) ? [{ id: shop.id }] : [] }),
    'GET /api/shops/:id/hub-summary': emptyRecord,
    'GET /api/shops/:id/series': emptyList,
    'GET /api/shops/:id/past-events cursor?': () => ({ events: [] }),
    'GET /api/organizer/hub': emptyRecord,
    'POST /api/shops/:id/events title games startLocal endLocal capacity? cost?': ({ fields }) => {
      // The local start is completed with seconds and labelled UTC: "2030-05-01T19:00" becomes
      // "2030-05-01T19:00:00Z". The id is constant, and the call for event details returns the
      // first entry, so a second event would not be told apart.
      shop.events.push({ id: 'night', title: fields.title, startDate: `${fields.startLocal}:00Z` });
    },
  };
}

function tournament(): Calls {
  // `status` and `nextAction` stay the same throughout, which lets another round be paired after
  // every result.
  const cup: Fields = {
    id: 'cup',
    role: 'owner',
    status: 'registration',
    nextAction: 'next_round',
    formatConfigV2: { heroRule: 'single', legacySkipFirstPlayer: true },
    players: [],
    rounds: [],
  };
  // Common beginning of the paths below; the `:id` in it is a parameter, but the handlers ignore
  // its value and use `cup`.
  const its = '/api/tournament/tournaments/:id';
  return {
    'GET /api/tournament/mine': emptyList,
    'GET /api/tournament/playing': emptyList,
    'GET? /api/encyclopedia/names': emptyRecord,
    'GET /api/me/screen-passes': emptyRecord,
    'POST /api/tournament/tournaments name gameType startsAt playerCap requireApproval resultConfirmMode lateRegistration prizeList prizes formatConfig banList?':
      ({ fields }) => {
        // Of the submitted fields only the name is kept; the format stays as given above.
        cup.name = fields.name;
        return { id: cup.id };
      },
    [`GET ${its}`]: () => cup,
    [`GET ${its}/entries`]: emptyRecord,
    [`POST ${its}/players name roster walkIn contactEmail? payment?`]: ({ fields }) => {
      // The name doubles as the id, so two walk-ins of the same name would be indistinguishable in
      // pairings.
      cup.players.push({ id: fields.name, name: fields.name });
    },
    [`POST ${its}/next-round confirmPendingPayments?`]: () => {
      // Pairs the first two players and ignores further ones. With fewer than two, reading the
      // missing player's id throws.
      const [one, two] = cup.players;
      cup.rounds.push({ matches: [{ id: 'match', player1Id: one.id, player2Id: two.id }] });
      // Counted after adding the round, so rounds are numbered from 1: the first pairing sets 1,
      // the second 2.
      cup.currentRound = cup.rounds.length;
    },
    [`POST ${its}/matches/:match/report winnerId isDraw timeCalled player1Character? player2Character? player1HealthRemaining? player2HealthRemaining? gameNumber?`]:
      () => {
        // Completes the single match of the latest round, whatever match the path names, so a
        // round must have been paired before. The winner is accepted but not stored.
        cup.rounds.at(-1).matches[0].status = 'complete';
      },
  };
}

/** A House. Every caller is treated as its founder. */
function house(): Calls {
  // Founding a House copies the submitted fields into this record and keeps its id and
  // permissions, since the agreed fields contain neither.
  const house = { id: 'den', viewerStatus: 'ACTIVE', viewerCan: ['announcements.manage'], roster: [] };
  const announcements: Fields[] = [];
  return {
    'POST /api/groups name tag emblemColor type visibility joinPolicy games recruiting playstyle description? region?':
      ({ fields }) => Object.assign(house, fields),
    'GET /api/groups/:id': () => house,
    'GET /api/groups/:id/events': () => ({ events: [] }),
    'GET /api/groups/:id/announcements': () => ({ announcements }),
    'POST /api/groups/:id/announcements text pinned': ({ fields }) => {
      // The text and the pinned flag are stored as sent. Every announcement gets the same id,
      // which is enough for a client that posts one.
      announcements.push({ id: 'first', ...fields });
    },
  };
}
