/*
 * Plays a complete tournament from two organizers' windows that work on it at the same time: two
 * Swiss rounds, semifinals and a final. The pages do the pairing and reporting, while the
 * tournament's record in the service tells which tables are open and how the players stand. Both
 * windows have a controlled clock, so one sees the other's work once `catchUp` has moved its time
 * forward. Hence the steps call it whenever control passes from one window to the other.
 */
import type { Locator, Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { startTestService } from '../service/testing/visitors';
import { organizerOf } from '../service/tournaments/testing/organizer';
import { tournamentBook } from '../service/tournaments/tournament-book';
import { seriousProblems } from './accessibility';
import { press, visit } from './pages';
import { openWindow } from './windows';

const ID = 'nine-lives';
const TITLE = 'Nine Lives';

/** A match as an organizer sees it. */
interface Table {
  match: string;
  /**
   * A function, because the same table is looked up in the window of whichever organizer handles
   * it.
   */
  card: (page: Page) => Locator;
  names: readonly [string, string];
}

const button = (card: Locator, name: string) => card.getByRole('button', { name, exact: true });

/** Completes the steps before the first game: bans, first player and heroes. */
async function prepare(card: Locator, [first, second]: Table['names']): Promise<void> {
  // The first name wins both choices here and uses them to ban first and to pick first. The loops
  // below rely on that order when they wait for the questions.
  await button(card, 'Run this table').click();
  await button(card, first).click();
  await button(card, 'Bans first').click();
  await button(card, 'Confirm').click();
  for (const name of [first, second]) await chooseHero(card, `${name} bans`);
  await button(card, first).click();
  await button(card, 'Go first & pick first').click();
  await button(card, 'Confirm').click();
  for (const name of [first, second]) await chooseHero(card, `${name} picks`);
}

async function chooseHero(card: Locator, question: string): Promise<void> {
  // Waiting for the question with the player's name ensures that the previous choice has been
  // taken in. Otherwise the click could land on a hero while the other player is still asked.
  await card.getByText(question).waitFor();
  await card.locator('.qlmr-tn-hero:enabled').first().click();
}

/** `winner` is one of the names, or null for a draw. */
async function report(card: Locator, names: Table['names'], winner: string | null): Promise<void> {
  // The winner gets 12 health and the other player 0. For a draw `winner` is null, which equals
  // neither name, so both get 0.
  for (const name of names) {
    await card.getByRole('spinbutton', { name: `Health of ${name}` }).fill(name === winner ? '12' : '0');
  }
  await button(card, winner ? `${winner} wins` : 'Draw').click();
  await button(card, 'Report result').click();
  // The button disappears once the report has gone through. Going on earlier could start the next
  // step on a card that still shows the old game.
  await button(card, 'Report result').waitFor({ state: 'detached' });
}

/** Triggers the next poll at once. */
const catchUp = (page: Page) => page.clock.fastForward(5000);

const isReported = (card: Locator) => card.getByText('✓ Reported').waitFor();

test('two organizers run nine players from the first pairing to the champion', async () => {
  const service = await startTestService();
  const tournament = service.use(tournamentBook).plant({
    id: ID,
    name: TITLE,
    owner: 'juniper',
    startsInHours: 0,
    preset: 'qualifier_elim',
    staff: { hollis: 'scorekeeper' },
    playing: ['marlo'],
    guests: 8,
  });
  // Four of the nine players reach the top cut, so the run takes four pairings: two Swiss rounds,
  // the semifinals and the final. The format is changed before any window opens, so both load it
  // in this form.
  Object.assign(tournament.format, { swissRounds: 2, topCut: { size: 4 }, seeding: 'registration' });
  tournament.resultConfirmMode = 'both';
  const { record } = organizerOf(service, 'JuniperVale', ID);
  const marlo = organizerOf(service, 'MarloTinderbox', ID);

  const [host, helper] = await Promise.all([
    openWindow(service, 'JuniperVale'),
    openWindow(service, 'WardenHollis'),
  ]);
  await host.setViewportSize({ width: 1024, height: 640 });
  for (const page of [host, helper]) {
    // The clock has to be installed before the visit, so that the timers of the page are created
    // on it and `catchUp` can move them.
    await page.clock.install();
    await visit(page, `/tournament/organize/${ID}`, TITLE);
  }

  async function openTables(): Promise<Table[]> {
    // The record is read anew at each call, and only its last round counts. Call this after
    // pairing, or it returns tables of the round before, or none.
    const { rounds, players } = await record();
    const nameOf = (id: string | null) => players.find((player) => player.id === id)?.name ?? '';
    const open = rounds.at(-1)?.matches.filter(({ status }) => status === 'open') ?? [];
    return open.map(({ id, table, player1Id, player2Id }) => ({
      match: id,
      // The locator is evaluated when it is used, so it can be made before the card is on the
      // page. It needs both the table number and the first player's name to match.
      card: (page) =>
        page
          .getByRole('group', { name: `TABLE ${table}`, exact: true })
          .filter({ hasText: nameOf(player1Id) }),
      names: [nameOf(player1Id), nameOf(player2Id)],
    }));
  }

  /** Both organizers work at the same time, each on every other table. The first player of each table wins. */
  async function playTables(tables: readonly Table[]): Promise<void> {
    // An organizer handles their own tables one after another. Only the two windows run in
    // parallel.
    const play = async (page: Page, own: readonly Table[]) => {
      for (const { card, names } of own) {
        await prepare(card(page), names);
        await report(card(page), names, names[0]);
      }
    };
    // Either window may have missed the latest pairing or report, so both are brought up to date
    // before they look for their cards.
    await Promise.all([catchUp(host), catchUp(helper)]);
    await Promise.all([
      play(
        host,
        tables.filter((_, index) => index % 2 === 0),
      ),
      play(
        helper,
        tables.filter((_, index) => index % 2 === 1),
      ),
    ]);
    // The host didn't enter the helper's results, so its window must poll before those tables can
    // appear as reported.
    await catchUp(host);
    for (const { card } of tables) await isReported(card(host));
  }

  async function pair(page: Page): Promise<void> {
    await press(page, 'Pair Next Round');
    await page.getByRole('button', { name: /still playing$/ }).waitFor();
  }

  async function pairAsHelper(): Promise<void> {
    // The helper has to know the latest results before it can pair, and the host learns of the new
    // round only by its next poll.
    await catchUp(helper);
    await pair(helper);
    await catchUp(host);
  }

  await pair(host);
  // Nine players fill four tables and leave one over. The first two tables get a special course
  // below, and the other two are played normally.
  const [first, second, ...others] = await openTables();
  if (!first || !second) throw new Error('The round has fewer than two tables');

  // A player reports a wrong result from their phone, while the next table ends in a draw.
  await prepare(first.card(host), first.names);
  await button(first.card(host), 'Close').click();
  const { id: winnerId } =
    (await record()).players.find(({ name }) => name === marlo.player.displayName) ?? {};
  // The claim names Marlo as the winner with 9 health to 0. The organizer later decides the table
  // for the second name, so the override has to replace this result.
  const claim = { winnerId, player1HealthRemaining: 9, player2HealthRemaining: 0 };
  await marlo.send(`POST matches/${first.match}/report`, claim);
  await catchUp(helper);
  await prepare(second.card(helper), second.names);
  await report(second.card(helper), second.names, null);
  await catchUp(host);
  // Results need both players' confirmation here, so the claim of one player leaves the table
  // waiting until an organizer steps in.
  await first.card(host).getByText('Awaiting confirmation').waitFor();
  await button(first.card(host), 'Override').click();
  await report(first.card(host), first.names, first.names[1]);
  await playTables(others);

  // The expected string fits the pairings 1–5, 2–6, 3–7 and 4–8. Player 5 wins by the override, 2
  // and 6 draw, 3 and 4 win as first names, and 9 has the bye.
  const tallies = (await record()).players.map(({ wins, losses, draws }) => `${wins}-${losses}-${draws}`);
  // With nine players, the last one has a bye, which counts as a win.
  expect(tallies.join(' ')).toBe('0-1-0 0-0-1 1-0-0 1-0-0 1-0-0 0-0-1 0-1-0 0-1-0 1-0-0');

  // The other organizer pairs the next round, which must not disturb the text being typed.
  const message = host.getByLabel('Announcement');
  await message.fill('Lunch is');
  await pairAsHelper();
  await host.getByText('4 tables haven’t reported yet').waitFor();
  // `pressSequentially` types at the end of what is there, unlike `fill`, which replaces it. If
  // the new round had emptied the field, the announcement would lack its first two words.
  await message.pressSequentially(' served');
  await press(host, 'Send');
  await host.getByText('Last: Lunch is served').waitFor();
  expect(await seriousProblems(host, 'main')).toEqual([]);
  await playTables(await openTables());

  await press(host, 'Start Top Cut');
  await host.getByText('Semifinal', { exact: true }).first().waitFor();
  const semifinals = await openTables();
  const [drawn] = semifinals;
  if (!drawn) throw new Error('The top cut has no tables');
  // Elimination matches need a winner, so the drawn game is played again.
  await prepare(drawn.card(host), drawn.names);
  await report(drawn.card(host), drawn.names, null);
  // Bans and picks aren't repeated after the draw, so the second game goes straight to its report
  // without `prepare`.
  await button(drawn.card(host), 'Run this table').click();
  await report(drawn.card(host), drawn.names, drawn.names[0]);
  // One semifinal is left. It has index 0 in the shortened list, so the host plays it and the
  // helper gets none.
  await playTables(semifinals.slice(1));

  await pairAsHelper();
  const [final] = await openTables();
  if (!final) throw new Error('The final wasn’t paired');
  await prepare(final.card(host), final.names);
  // The second name wins this time, so the champion can't be right merely because the first player
  // of a table is preferred.
  await report(final.card(host), final.names, final.names[1]);
  await catchUp(helper);
  for (const page of [host, helper]) {
    await page.getByRole('button', { name: 'Tournament Complete' }).waitFor();
    await page.locator('.qlmr-br-champ', { hasText: final.names[1] }).waitFor();
  }
  expect((await record()).standings[0]?.name).toBe(final.names[1]);
});
