import { expect, onTestFinished, test } from 'vitest';
import { HERO_ROSTER } from '#shared/codex/roster';
import { matches } from '../service/rooms/matches';
import { startTestService } from '../service/testing/visitors';
import { install } from './application';
import { fakeCameras } from './fake-cameras';
import { beginMatch, chooseFromMenu } from './match-pages';
import { press, signIn, visit } from './pages';

test('four players come from a lobby to a table of two teams, and one team wins', async () => {
  const service = await startTestService();
  onTestFinished(service.wakeCompanions(20));
  const { page } = await install(service.origin).start(fakeCameras(1));
  await signIn(page, 'JuniperVale');
  await visit(page, '/lobbies?tab=browse', 'Lobbies');
  await page.getByRole('button', { name: 'Join Two against two' }).click();
  await press(page, 'Mark Ready');
  await page.getByText('Teammate', { exact: true }).waitFor();
  await beginMatch(page);

  const code = page.url().split('/').at(-1) ?? '';
  const state = service.use(matches).matchAt(code)?.state;
  const players = state?.players ?? [];
  const me = players.find(({ displayName }) => displayName === 'JuniperVale');
  const [partner] = players.filter((player) => player !== me && player.team === me?.team);
  const [first, second] = players.filter(({ team }) => team !== me?.team);
  if (!me || !partner || !first || !second) throw new Error('Somebody is missing');
  const heroOf = ({ characterId }: typeof me) =>
    HERO_ROSTER.find(({ slug }) => slug === characterId)?.name ?? '';

  const boards = await page.getByText(/'s Board$|^Your Board$/).allTextContents();
  const names = [first, second].map(({ displayName }) => `${displayName}'s Board`);
  expect(boards).toEqual([...names, 'Your Board', `${partner.displayName}'s Board`]);

  const ours = page.getByRole('complementary', { name: 'Your team' });
  const theirs = page.getByRole('complementary', { name: 'Opponents' });
  await ours.getByText(heroOf(me), { exact: true }).waitFor();
  await ours.getByRole('combobox').selectOption(partner.displayName);
  await ours.getByText(heroOf(partner), { exact: true }).waitFor();
  await theirs.getByText(heroOf(first), { exact: true }).waitFor();
  await theirs.getByRole('combobox').selectOption(second.displayName);
  await theirs.getByText(heroOf(second), { exact: true }).waitFor();

  await page.getByRole('button', { name: 'Safety capture on' }).click();
  await page
    .getByRole('dialog', { name: 'Safety capture for Webcam Play' })
    .getByText('Close', { exact: true })
    .click();
  await chooseFromMenu(page, 'Leave Game');
  await press(page, 'Stay');
  await chooseFromMenu(page, 'I Lost');
  await page.getByRole('heading', { name: 'Defeat' }).waitFor();
  expect([first.id, second.id]).toContain(state?.winnerId);
});
