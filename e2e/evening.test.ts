/*
 * Plays one shop evening from planning to results against a single test service, and checks along
 * the way that the browser windows and the shop's TV show what the service was told. Organizing
 * and signing up go through API calls made with `organizerOf` and `signInAs`, while the windows
 * mostly watch; the online match and the closing report are done by hand in them. The order
 * matters: sign-ups follow the intended ranking, the in-person record is read before the first
 * round, and the service's clock moves to the evening before check-in opens.
 */
import type { Page } from 'playwright-core';
import { test } from 'vitest';
import { todayIn, weekdayOf } from '#modules/store-hub/pages/calendar/calendar-days';
import { daysLater } from '#shared/lib/dates';
import { zonedWallToUtc } from '#shared/times/wall-times';
import { DEFAULT_SHOP_TIMEZONE } from '#shared/times/zones';
import { FORMAT_PRESETS_V2 } from '#shared/tournament/formats/format-presets';
import { clock } from '../service/core/clock';
import { players } from '../service/players/players';
import { gameRooms } from '../service/rooms/game-rooms';
import type { LocalService } from '../service/service';
import { signInAs, startTestService } from '../service/testing/visitors';
import { organizerOf } from '../service/tournaments/testing/organizer';
import { beginMatchUnchecked, chooseFromMenu } from './match-pages';
import { follow, press, visit } from './pages';
import { openTv, openWindow } from './windows';

const TITLE = 'Ember Friday';
const ZONE = DEFAULT_SHOP_TIMEZONE;
const LANTERN = '/api/shops/crooked-lantern';

/** In the order of their sign-ups, which is also their final ranking. */
const PLAYERS = ['JuniperVale', 'LastCallLou', 'NewtAtDawn'];

/** The next Friday after today. */
function friday(): string {
  // Friday has to be weekday 5 here. If tomorrow is a Saturday (6), (12 - 6) % 7 adds 6 days; if
  // it is a Friday, 7 % 7 adds none. Subtracting from 12 instead of 5 avoids a negative remainder,
  // since 5 - 6 would give -1. Starting from tomorrow also means that the clock only has to move
  // forward later.
  const tomorrow = daysLater(todayIn(ZONE), 1);
  return daysLater(tomorrow, (12 - weekdayOf(tomorrow)) % 7);
}

/** Creates the shop's event with its tournament, and invites WardenHollis as a judge. */
async function planEvening(service: LocalService, day: string) {
  const { call } = signInAs(service, 'MarloTinderbox');
  const { body: event } = await call(`POST ${LANTERN}/events`, {
    title: TITLE,
    eventType: 'tournament',
    games: ['Dice Throne'],
    startLocal: `${day}T18:00`,
    endLocal: `${day}T22:30`,
  });
  const { body: tournament } = await call(`POST ${LANTERN}/events/${event.id}/tournament`, {
    formatConfig: { ...FORMAT_PRESETS_V2.b3b1_ranked.config, swissRounds: 3, seeding: 'registration' },
    playerCap: 8,
    requireApproval: false,
    prizeList: [{ place: 1, label: 'A paper lantern' }],
  });
  const owner = organizerOf(service, 'MarloTinderbox', tournament.id);
  const judge = organizerOf(service, 'WardenHollis', tournament.id);
  // The invitation must exist before the judge can accept it. Afterwards the test lets the judge
  // open check-in and run the rounds.
  await owner.send('POST organizers', { playerId: judge.player.id, role: 'scorekeeper' });
  await judge.send('POST organizers/accept');
  return { id: tournament.id, owner, judge };
}

async function pairTv(service: LocalService, code: string): Promise<string> {
  const screen = { code, name: 'Door', theme: 'neon', layout: 'A' };
  const { call } = signInAs(service, 'MarloTinderbox');
  const { body } = await call(`POST ${LANTERN}/screens/pair`, screen);
  return body.id;
}

/** JuniperVale wins an online match against LastCallLou. */
async function playOverCameras(service: LocalService, juniper: Page, lou: Page): Promise<void> {
  const { cast } = service.use(players);
  const heroes = { [cast.juniper.id]: 'monk', [cast.lou.id]: 'ninja' };
  service.use(gameRooms).open({ code: 'EMBR', players: [cast.juniper, cast.lou], terms: { heroes } });
  await Promise.all([follow(juniper, '/game/EMBR'), follow(lou, '/game/EMBR')]);
  await beginMatchUnchecked(service, juniper, lou);
  // The result takes both sides: the winner claims it, and the opponent confirms it before the
  // victory is shown.
  await chooseFromMenu(juniper, 'I Won');
  await press(lou, 'Confirm');
  await juniper.getByRole('heading', { name: 'Victory!' }).waitFor();
}

/** The player's row on the leaderboard of in-person matches. */
async function inPerson(service: LocalService, username: string) {
  const { call, player } = signInAs(service, username);
  const { body } = await call('GET /api/leaderboard/DICE_THRONE/throne-room?limit=100');
  // Gives undefined if the player isn't among the rows returned for the limit of 100.
  return body.find((row: { playerId: string }) => row.playerId === player.id);
}

test('an event at a shop is shown consistently on all screens, from its planning to the results', async () => {
  const service = await startTestService();
  const day = friday();
  const { id, owner, judge } = await planEvening(service, day);
  const signUps = PLAYERS.map((name) => organizerOf(service, name, id));
  // One after the other, because parallel requests could arrive in another order than PLAYERS, and
  // the tournament is seeded by registration.
  for (const { send } of signUps) await send('POST players', { roster: ['monk', 'ninja', 'druid'] });
  const [juniper, lou, shop, { tv, code }] = await Promise.all([
    openWindow(service, 'JuniperVale', { cameras: 1 }),
    openWindow(service, 'LastCallLou', { cameras: 1 }),
    openWindow(service, 'MarloTinderbox'),
    openTv(service),
  ]);
  const screenId = await pairTv(service, code);
  // The baseline for the leaderboard check near the end, so it must be read before any round is
  // played. With 12 wins and 7 losses here, the page must later show 13W and 7L.
  const { wins, losses } = await inPerson(service, 'JuniperVale');

  // A player finds the event in the directory.
  await visit(juniper, '/events', 'FIND EVENTS');
  await juniper.getByPlaceholder('Search event titles, city, or zip…').fill(TITLE);
  // Other list items may contain the title too; the second filter keeps those that offer the
  // details opened below.
  const found = juniper.getByRole('listitem').filter({ hasText: TITLE }).filter({ hasText: 'View Details' });
  for (const text of ['The Crooked Lantern', '3 / 8 sign-ups', 'Registration open', '6:00 PM']) {
    await found.getByText(text).first().waitFor();
  }
  await found.getByRole('button', { name: 'View Details' }).click();
  for (const text of ['3 / 8 sign-ups', 'A paper lantern']) await juniper.getByText(text).waitFor();
  await follow(shop, '/store/crooked-lantern/events?tab=upcoming');
  // A locator is evaluated anew at each use, so this one also finds the row after the shop's page
  // has gone elsewhere and come back.
  const row = shop.locator('.qlmr-sh-event').filter({ hasText: TITLE });
  for (const text of ['3 / 8 sign-ups', '6:00 PM']) await row.getByText(text).waitFor();

  // Friday, 5:50 PM.
  const { now, advance } = service.use(clock);
  // `advance` gets a span, not a time: if the service's clock stands at 5:50 PM on Wednesday in
  // the shop's zone, that is 48 hours in milliseconds, provided the zone's offset stays the same.
  advance(Date.parse(zonedWallToUtc(`${day}T17:50`, ZONE) ?? '') - now().getTime());
  await judge.send('POST check-in', { action: 'open' });
  for (const player of (await judge.record()).players) {
    await owner.send(`PATCH players/${player.id}`, { checkedIn: true });
  }
  await owner.send('POST screens', { screenIds: [screenId], mode: 'auto' });
  await visit(juniper, '/', 'PULL UP A CHAIR. OWN THE TABLE.');
  await juniper.locator('.qlmr-listrow', { hasText: TITLE }).getByText('3 / 8').waitFor();

  for (let round = 1; round <= 3; round++) {
    await judge.send('POST next-round');
    // With three players, one match is enough for a round, and one player is left without an
    // opponent.
    const [match] = await judge.openMatches();
    const seated = (await judge.record()).players.filter((player) =>
      [match?.player1Id, match?.player2Id].includes(player.id),
    );
    // The TV page runs on Playwright's clock, separate from the service's. Skipping five seconds
    // fires the timers due by then, so the page can catch up without a real wait.
    await tv.clock.fastForward(5000);
    const table = tv.locator('.sd-pr', { hasText: 'Table' });
    await tv.getByText(`Round ${round} of 3`).waitFor();
    for (const { name } of seated) await table.getByText(name).waitFor();
    // If NewtAtDawn isn't seated, the two at the table are JuniperVale and LastCallLou, whose
    // windows were opened with cameras. They play online before the judge completes the round.
    if (!seated.some(({ name }) => name === 'NewtAtDawn')) await playOverCameras(service, juniper, lou);
    // A lower index wins: JuniperVale (0) beats LastCallLou (1), who beats NewtAtDawn (2). This
    // keeps JuniperVale unbeaten whatever the pairings are.
    await judge.playRound((a, b) => PLAYERS.indexOf(a.name) < PLAYERS.indexOf(b.name));
  }

  await tv.clock.fastForward(5000);
  await tv.locator('.sd-first', { hasText: 'JuniperVale' }).getByText('3-0-0').waitFor();
  await follow(shop, '/organizer');
  await shop.getByText(`${TITLE} finished`).waitFor();
  await follow(shop, '/store/crooked-lantern/events?tab=upcoming');
  await row.getByText('Complete').waitFor();

  // The results appear in the records of the players.
  await visit(juniper, '/', 'PULL UP A CHAIR. OWN THE TABLE.');
  await juniper.reload();
  const ownGames = juniper.locator('.qlmr-stats-card > div', { hasText: 'Games Played' }).locator('dd');
  // Read from the home page instead of being written into the test, so that the profile is
  // compared with what the player has just seen there.
  const games = (await ownGames.textContent()) ?? '';
  await visit(juniper, '/profile', 'JuniperVale');
  await juniper.getByRole('region', { name: 'Record' }).getByText(games, { exact: true }).waitFor();
  await visit(juniper, '/leaderboard', 'LEADERBOARDS');
  await juniper.getByText('In-Person', { exact: true }).click();
  const ownRow = juniper.locator('.qlmr-ranked-player.is-own');
  // The online match counts here, but not in the in-person results.
  for (const text of [`${wins + 1}W`, `${losses}L`]) await ownRow.getByText(text, { exact: true }).waitFor();

  // A player reports another one, and a moderator handles the report.
  await visit(lou, `/profile?player=${signUps[0]?.player.id}`, 'JuniperVale');
  await press(lou, 'More');
  await lou.getByRole('menuitem', { name: 'Report' }).click();
  await lou.getByLabel('Reason').selectOption('cheating');
  await press(lou, 'Submit Report');
  await lou.getByText('Report Submitted').waitFor();
  const moderator = await openWindow(service, 'BasilCopperpot');
  await follow(moderator, '/organizer?tab=admin&view=reports');
  const report = /^LastCallLou reported JuniperVale/;
  await press(moderator, report);
  await press(moderator, 'Resolve');
  // The dialog's button has the same name as the one that opened it, so the search is limited to
  // the dialog.
  await moderator.getByRole('alertdialog').getByRole('button', { name: 'Resolve' }).click();
  await moderator.getByText('Report resolved.').waitFor();
  await moderator.getByRole('button', { name: report }).waitFor({ state: 'detached' });
});
