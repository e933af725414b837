/*
 * Erases one player of a running test service and compares what another player can read before and
 * after. The first half creates or looks up everything that ties the player to others: posts, a
 * talk, seats, a house and a hero ranking. The second half sets the deletion time and repeats the
 * searches, then looks into the books directly for what no page shows.
 */
import { expect, test } from 'vitest';
import type { HeroStatRow } from '#shared/api/stats';
import { accounts } from '../accounts/accounts';
import { clock } from '../core/clock';
import { ownerOf } from '../houses/house';
import { houseBook } from '../houses/house-book';
import { displayTakeover } from '../shops/displays/display-takeover';
import { shopBook } from '../shops/shop-book';
import { supportTickets } from '../support/support-tickets';
import { connect, next, signInAs, startTestService } from '../testing/visitors';
import { tournamentBook } from '../tournaments/tournament-book';
import { players } from './players';

const BOARD = '/api/leaderboard/DICE_THRONE/throne-room';

test('erasing a player removes their name and texts everywhere, but nothing that belongs to others', async () => {
  const service = await startTestService();
  const { account, player, call } = signInAs(service, 'JuniperVale');
  const { call: marlo, token } = signInAs(service, 'MarloTinderbox');
  const farewell = { title: 'Farewell', body: 'Who wants my lucky dice?' };
  const { post } = (await call('POST /api/feeds/topic/general/posts', farewell)).body;
  await marlo(`POST /api/posts/${post.id}/comments`, { body: 'I do!' });
  const houses = () => service.use(houseBook).all();
  // Looked up before the erasure, because afterwards no announcement by this author should be left
  // to find the house by.
  const house = houses().find(({ announcements }) => announcements.some(({ author }) => author === player));
  expect(house).toBeDefined();
  const request = { category: 'account', subject: 'My dice', body: 'Are they safe with you?' };
  expect((await call('POST /api/support/tickets', request)).status).toBe(201);
  const conversations: { id: string; peer: { displayName: string } }[] = (
    await marlo('GET /api/conversations')
  ).body;
  const talk = conversations.find(({ peer }) => peer.displayName === player.displayName);

  // Paths with a parameter or wildcard cannot be requested as they stand, so they are left out
  // here and two of them are written out in full below.
  const lists = service
    .use(({ http }) => http.routes)
    .filter(({ method, path }) => method === 'GET' && /^\/api\/[^:*]+$/.test(path))
    .map(({ path }) => path);
  const connection = await connect(service, token);
  const talkAsRead = async () => {
    // The wait for the history begins before the join is sent, so that a quick answer is not
    // missed.
    const history = next(connection, 'chat:group:history');
    connection.emit('chat:group:join', { conversationId: talk?.id ?? '' });
    return JSON.stringify(await history);
  };
  const pages = [...lists, BOARD, '/api/feeds/topic/general/posts'];
  /** The pages on which another player still finds this text. */
  const pagesWith = async (words: string) => {
    const answers = pages.map(async (path) => {
      const { body } = await marlo(`GET ${path as '/'}`);
      // Searching the serialised body finds a text at any depth. A text containing a double quote
      // would be escaped there and not match.
      return JSON.stringify(body).includes(words) ? [path] : [];
    });
    const isSaid = (await talkAsRead()).includes(words);
    return [...(await Promise.all(answers)).flat(), ...(isSaid ? ['their talk'] : [])];
  };
  // The avatar's address is read now, since erasing overwrites that field in this same record.
  const traces = [
    'JuniperVale',
    player.avatarUrl ?? '',
    'Who wants my lucky dice?',
    'Is it sold by the metre?',
  ];
  // Each text must be found somewhere first, or its absence after the erasure would prove nothing.
  for (const trace of traces) expect(await pagesWith(trace), trace).not.toEqual([]);

  const { all: tournaments, existing: tournament } = service.use(tournamentBook);
  // Compares record objects, not names, so it still recognises the player after the renaming.
  // Dropped entrants do not count.
  const seatsOf = (id: string) =>
    tournament(id).entrants.filter((one) => one.player === player && !one.isDropped).length;
  const roster = ['monk', 'druid', 'barbarian'];
  await call('POST /api/tournament/tournaments/lantern-cup/players', { roster });
  expect([seatsOf('lantern-cup'), seatsOf('inkwell-evening')]).toEqual([1, 1]);
  // A team of two with one half about to be erased, to see what becomes of the shared team name.
  const duo = service.use(tournamentBook).plant({
    id: 'duo',
    name: 'Duo',
    owner: 'marlo',
    startsInHours: 0,
    preset: 'teams_2v2',
    playing: ['juniper', 'wren'],
    guests: 2,
    rounds: 1,
  });
  const heroesOf = async ({ id }: { id: string }): Promise<HeroStatRow[]> =>
    (await marlo(`GET /api/stats/${id}/heroes`)).body;
  // A hero the player leads, whose first rank must pass to somebody else in the end.
  const mastered = (await heroesOf(player)).find(({ globalRank }) => globalRank === 1);

  // Moves the deletion to the present instead of waiting for it.
  account.deletesOn = service.use(clock).now();
  expect(service.use(accounts).of(player)).toBeNull();
  for (const trace of traces) expect(await pagesWith(trace), trace).toEqual([]);
  // Guards against the opposite mistake, an erasure that removes too much.
  expect(await pagesWith('Your dice tower has arrived.')).toHaveLength(1);
  expect((await marlo(`GET /api/posts/${post.id}/comments`)).body.comments).toMatchObject([
    { body: 'I do!' },
  ]);
  const evening = '/api/tournament/tournaments/duo' as const;
  const told = [await marlo(`GET ${evening}`), await marlo(`GET ${evening}/players/export`)];
  const onTv = displayTakeover(duo, 'pairings', service.use(clock).now());
  const toldOfTeam = JSON.stringify([told.map(({ body }) => body), onTv]);
  expect(toldOfTeam).toContain('Deleted player & WrenOfTheNines');
  expect(toldOfTeam).not.toContain('JuniperVale');
  expect(tournaments().flatMap(({ id }) => (seatsOf(id) > 0 ? [id] : []))).toEqual([]);
  const shop = service.use(shopBook).existing('ninth-pip');
  // The house and the shop must still have somebody in charge.
  expect([
    house && ownerOf(house)?.displayName,
    shop.staff.find(({ isPrimary }) => isPrimary)?.player.displayName,
  ]).toEqual(['OttoBramble', 'MarloTinderbox']);
  expect(house?.announcements.some(({ author }) => author === player)).toBe(false);
  expect(service.use(supportTickets).tickets.some((ticket) => ticket.player === player)).toBe(false);
  // The record keeps its id and can still be looked up, so these routes have to turn erased
  // players away themselves.
  const asked = [
    await marlo('POST /api/friends/request', { receiverId: player.id }),
    await marlo('POST /api/conversations', { memberIds: [player.id] }),
  ];
  expect(asked.map(({ status }) => status)).toEqual([404, 404]);
  // Erased players are also removed from the rankings.
  expect(await pagesWith(player.id)).not.toContain(BOARD);
  const others = service
    .use(players)
    .all()
    .filter((other) => other !== player);
  const heroes = (await Promise.all(others.map(heroesOf))).flat();
  expect(heroes).toContainEqual(expect.objectContaining({ slug: mastered?.slug, globalRank: 1 }));
});
