/*
 * Runs whole team matches through the user interface and compares the screens with the service's
 * own state. The first test plays one person through the desktop application, from joining a lobby
 * to conceding, and reads the match from the running service to learn which names, heroes and
 * winner to expect. The second opens a plain browser window per player, seats them directly in a
 * room, and checks in each window that the others' video moves and their voices are live, before
 * and after a reload.
 */
import type { Locator } from 'playwright-core';
import { expect, onTestFinished, test } from 'vitest';
import { HERO_ROSTER } from '#shared/codex/roster';
import { SAFETY_CAPTURE_CONSENT_VERSION } from '#shared/evidence/consent';
import { players } from '../service/players/players';
import { gameRooms } from '../service/rooms/game-rooms';
import { matches } from '../service/rooms/matches';
import { signInAs, startTestService } from '../service/testing/visitors';
import { install } from './application';
import { fakeCameras } from './fake-cameras';
import { beginMatch, chooseFromMenu } from './match-pages';
import { follow, press, signIn, visit } from './pages';
import { seesMotion } from './table/sees-motion';
import { openWindow } from './windows';

test('four players get from a lobby to a team match, and one team wins', async () => {
  const service = await startTestService();
  onTestFinished(service.wakeCompanions(20));
  const { page } = await install(service.origin).start(fakeCameras(1));
  await signIn(page, 'JuniperVale');
  await visit(page, '/lobbies?tab=browse', 'Lobbies');
  await page.getByRole('button', { name: 'Join Two against two' }).click();
  await press(page, 'Mark Ready');
  await page.getByText('Teammate', { exact: true }).waitFor();
  await beginMatch(page);

  // The match code is the last part of the address, so it can be read only after `beginMatch` has
  // led the page into the room.
  const code = page.url().split('/').at(-1) ?? '';
  const state = service.use(matches).matchAt(code)?.state;
  // This local list hides the imported `players` service for the rest of the test. It holds the
  // seats of this match.
  const players = state?.players ?? [];
  const me = players.find(({ displayName }) => displayName === 'JuniperVale');
  // Teams are told apart by comparing with the team of JuniperVale, so the test doesn't depend on
  // which seat or team the service has given her.
  const [partner] = players.filter((player) => player !== me && player.team === me?.team);
  const [first, second] = players.filter(({ team }) => team !== me?.team);
  if (!me || !partner || !first || !second) throw new Error('The room doesn’t have four players');
  const heroOf = ({ characterId }: typeof me) =>
    HERO_ROSTER.find(({ slug }) => slug === characterId)?.name ?? '';

  // The boards are compared in document order: both opponents first, then the player's own board,
  // then the partner's.
  const boards = await page.getByText(/'s Board$|^Your Board$/).allTextContents();
  const names = [first, second].map(({ displayName }) => `${displayName}'s Board`);
  expect(boards).toEqual([...names, 'Your Board', `${partner.displayName}'s Board`]);

  const ours = page.getByRole('complementary', { name: 'Your team' });
  const theirs = page.getByRole('complementary', { name: 'Opponents' });
  await ours.getByText(heroOf(me), { exact: true }).waitFor();
  // A team panel shows one hero at a time. The player's own hero and the first opponent's are
  // expected without a choice, the other two after selecting a name.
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
  // `state` was fetched before the player gave up. The check therefore relies on the service
  // updating that same object when the match ends.
  expect([first.id, second.id]).toContain(state?.winnerId);
});

test('all players of a team match see and hear each other, also after one has rejoined', async () => {
  const service = await startTestService();
  const { juniper, marlo, newt } = service.use(players).cast;
  const seated = [juniper, marlo, newt];
  signInAs(service, newt.displayName).account.safetyCaptureConsentVersion = SAFETY_CAPTURE_CONSENT_VERSION;
  const settings = { gameType: 'DICE_THRONE', mode: '2v2', format: 'select-hero' } as const;
  service.use(gameRooms).open({ code: 'FOUR', players: seated, terms: { settings } });
  const pages = await Promise.all(
    seated.map(({ displayName }) => openWindow(service, displayName, { cameras: 1 })),
  );
  const seeAndHearEachOther = async () => {
    for (const [place, page] of pages.entries()) {
      // `toSpliced` returns a copy without the player at `place`, so `seated` stays complete for
      // the next window. With three players that makes six pairs.
      for (const { displayName } of seated.toSpliced(place, 1)) {
        const board = page.locator('.qlmr-board').filter({ hasText: `${displayName}'s Board` });
        await seesMotion(board.locator('> video'));
        await expect.poll(() => hasSound(board.locator('audio'))).toBe(true);
      }
    }
  };
  for (const page of pages) await follow(page, '/game/FOUR');
  await seeAndHearEachOther();
  // The reload drops the first player's connections, so the second round of checks passes only if
  // they are built again in both directions.
  await pages[0]?.reload();
  await seeAndHearEachOther();
});

/**
 * A stream is active while at least one of its tracks hasn't ended. This says that a voice is
 * connected, not that it is loud enough to hear.
 */
const hasSound = (voice: Locator) =>
  voice.evaluate(({ srcObject }: HTMLAudioElement) => srcObject instanceof MediaStream && srcObject.active);
