/*
 * Plays hero matches between a defender and an opponent who deals the damage, including a rematch,
 * a crash and a service outage. `duelist` gives one player's actions, `duel` opens the room and
 * joins two of them, and `duelInWindows` supplies plain browser windows where no restart is
 * needed. Pages are passed as functions, so the same player object goes on working after its
 * application has been started again. The tests follow the defender's health from 10 downwards, in
 * both windows.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { MINUTE_MS } from '#shared/lib/dates';
import { clock } from '../service/core/clock';
import type { LocalService } from '../service/service';
import { startTestService } from '../service/testing/visitors';
import { install } from './application';
import { fakeCameras } from './fake-cameras';
import { beginMatchUnchecked, healthOf, openRoom, planEffect, sendEffects } from './match-pages';
import { follow, press, signIn } from './pages';
import { seesMotion } from './table/sees-motion';
import { openWindow } from './windows';

const ROOM = 'HERO';
const HEALTH = 10;

/** A player at the table. `now` returns their page, which changes when they restart the application. */
function duelist(name: string, now: () => Page) {
  // Asks `now` on each call. A stored locator would stay bound to the window of an application
  // that has been killed.
  const region = (title: string) => now().getByRole('region', { name: title });
  return {
    name,
    now,
    press: (button: string) => press(now(), button),
    proposal: () => region('Damage proposal'),
    reads: (text: string) => now().getByText(text).waitFor(),

    // Planning and proposing are separate actions, so that a test can stop the service between
    // them.
    plan: (damage: number) => planEffect(now(), 'Damage', damage),
    propose: () => sendEffects(now()),
    /** A double click, whose second click must not answer the next question that appears in the same place. */
    answer: (button: string) => region('Damage proposal').getByRole('button', { name: button }).dblclick(),
    async apply(effect: string, target: string): Promise<void> {
      await region(`Status effects of ${target}`).getByRole('button', { name: '+Add' }).click();
      await press(now(), effect);
      await press(now(), 'Apply');
    },
    async say(text: string): Promise<void> {
      await now().getByRole('textbox', { name: 'Message' }).fill(text);
      await now().keyboard.press('Enter');
    },

    /** `of` is the name as this player sees it: "you" for themselves. */
    seesHealth: (of: string, health: number) =>
      healthOf(now(), of).getByText(`${health}`, { exact: true }).waitFor(),
    // Finds a video directly inside a frame that also has a "LIVE" label as its child, then leaves
    // it to `seesMotion` to check the picture.
    seesOpponent: () => seesMotion(now().locator('.is-magenta:has(> :text-is("LIVE")) > video')),
  };
}

/** Brings two players into a running match. */
async function duel(service: LocalService, defendersWindow: () => Page, attackersWindow: () => Page) {
  openRoom(service, ROOM, { gameType: 'DICE_THRONE', format: 'select-hero', startingHealth: HEALTH });
  const defender = duelist('JuniperVale', defendersWindow);
  const attacker = duelist('MarloTinderbox', attackersWindow);
  for (const { now } of [defender, attacker]) await follow(now(), `/game/${ROOM}`);
  // Reads the current pages when called, and is returned as well because a rematch has to be begun
  // in the same way.
  const begin = () => beginMatchUnchecked(service, defender.now(), attacker.now());
  await begin();

  // Only the defender's health is followed. Their own window calls them "you", and the opponent's
  // shows their name.
  async function bothSee(health: number): Promise<void> {
    await defender.seesHealth('you', health);
    await attacker.seesHealth(defender.name, health);
  }
  // Returns once the defender has answered, which may be before the new health is shown. Callers
  // that need the result wait with `bothSee`.
  async function strike(damage: number): Promise<void> {
    await attacker.plan(damage);
    await attacker.propose();
    await defender.answer('Confirm');
  }
  return { defender, attacker, begin, bothSee, strike };
}

/** `duel` in two plain browser windows. Without cameras it needs much less CPU. */
async function duelInWindows({ cameras }: { cameras: number }) {
  const service = await startTestService();
  const [defender, attacker] = await Promise.all([
    openWindow(service, 'JuniperVale', { cameras }),
    openWindow(service, 'MarloTinderbox', { cameras }),
  ]);
  const match = await duel(
    service,
    () => defender,
    () => attacker,
  );
  return { service, ...match };
}

/**
 * For an address ending in "#/game/HERO" this gives "HERO", and undefined on any other screen.
 */
const roomOf = (page: Page) => /#\/game\/(.*)/.exec(page.url())?.[1];

test('two players play a hero match with damage, healing and effects until the end and a rematch', async () => {
  const { defender, attacker, begin, bothSee, strike } = await duelInWindows({ cameras: 0 });
  // 4 damage is proposed, the defender lowers it by one, and 10 - 3 leaves the 7 expected below.
  await attacker.plan(4);
  await attacker.propose();
  await defender
    .proposal()
    .getByRole('group', { name: 'Dmg:' })
    .getByRole('button', { name: 'Less' })
    .click();
  await attacker.reads('JuniperVale takes 3 instead of 4.');
  await defender.answer('Confirm');
  await bothSee(7);

  // Damage that is sent back must not count, so the health is still 7 after this and after Burn
  // has come and gone.
  await attacker.plan(6);
  await attacker.propose();
  await defender.answer('Send Back');
  await attacker.reads('JuniperVale sent back 6 normal damage — "Disputed"');
  await attacker.apply('Burn', defender.name);
  await defender.reads('MarloTinderbox applied Burn (1) to JuniperVale');
  await defender.press('Remove Burn');
  await attacker.reads('Burn removed from JuniperVale');
  await bothSee(7);

  // 8 damage is more than the 7 health left, so the defender is asked about the elimination.
  // Declining it restores 1 health, and the next strike of 1 raises the question again.
  await strike(8);
  await attacker.reads('Waiting for JuniperVale to confirm');
  await defender.press('Not eliminated (restore 1 HP)');
  await bothSee(1);
  await strike(1);
  await defender.press('Confirm Elimination');
  await attacker.now().getByRole('heading', { name: 'Victory!' }).waitFor();
  await defender.now().getByRole('heading', { name: 'Defeat' }).waitFor();

  // A player who is looking at the breakdown must also be taken to the rematch.
  await defender.press('Rematch');
  await defender.press('View Detailed Breakdown');
  await attacker.reads('Rematch requested (1/2)');
  await attacker.press('Rematch');
  await begin();
  await bothSee(HEALTH);
  // The rematch takes place in a new room, and both players must have been brought to the same
  // one.
  expect(roomOf(attacker.now())).not.toBe(ROOM);
  expect(roomOf(attacker.now())).toBe(roomOf(defender.now()));
});

test('after a crash, a player rejoins the match in its current state', async () => {
  const service = await startTestService();
  const quillmoor = install(service.origin);
  const cameras = fakeCameras(1);
  let application = await quillmoor.start(cameras);
  await signIn(application.page, 'JuniperVale');
  const opponent = await openWindow(service, 'MarloTinderbox', { cameras: 1 });
  // The first function reads the variable `application` each time, so assigning the restarted
  // application to it is enough to move the defender to the new window.
  const { defender, attacker, bothSee, strike } = await duel(
    service,
    () => application.page,
    () => opponent,
  );
  await strike(3);
  await attacker.apply('Burn', defender.name);
  await attacker.say('Mind the cat.');
  await defender.reads('Mind the cat.');
  await attacker.plan(5);
  await attacker.propose();
  // The proposal must have arrived before the application is killed, because the test expects to
  // find it still unanswered after rejoining.
  await defender.proposal().waitFor();

  await application.kill();
  await attacker.reads('JuniperVale has 3 minutes to reconnect or will forfeit');
  // Started from the same installation and without signing in again, so the session has to survive
  // the crash.
  application = await quillmoor.start(cameras);
  // Turns down the first offer, so that the match has to be reachable through the button in the
  // status area as well.
  await defender.press('Not now');
  await defender.now().getByRole('status').getByRole('button', { name: 'Rejoin' }).click();
  // 10 - 3 leaves 7, since the pending 5 don't count yet. Once they are confirmed below, 7 - 5
  // gives 2.
  await bothSee(7);
  await defender.reads('Health Log (1)');
  await defender.reads('Mind the cat.');
  await defender.now().getByRole('button', { name: 'Remove Burn' }).waitFor();
  for (const player of [defender, attacker]) await player.seesOpponent();
  await defender.answer('Confirm');
  await bothSee(2);
});

test('a match survives an outage of the service, and no command is lost or counted twice', async () => {
  const { service, defender, attacker, bothSee, strike } = await duelInWindows({ cameras: 1 });
  await strike(3);
  // Planned while the service is up but proposed only after it has closed.
  await attacker.plan(2);
  await service.close();
  // 2 minutes are less than the 3 that the crash test shows as the time to reconnect.
  service.use(clock).advance(2 * MINUTE_MS);
  for (const player of [defender, attacker]) {
    await player.reads('Connecting to game...');
    // The peer connection doesn't depend on the service.
    await player.seesOpponent();
  }
  // The damage and the chat message are both sent while the service is closed, so the client has
  // to hold them until it reopens.
  await attacker.propose();
  await attacker.say('Are you still there?');
  await service.reopen();
  await defender.answer('Confirm');
  // 10 - 3 - 2 = 5. A lost proposal would leave 7, and one counted twice would give 3.
  await bothSee(5);
  // Together with the first advance this makes 4 minutes, more than the 3 allowed for
  // reconnecting. The next strike shows that the match goes on and that the outage is no longer
  // being counted.
  service.use(clock).advance(2 * MINUTE_MS);
  await strike(1);
  await bothSee(4);
  for (const player of [defender, attacker]) {
    // Three entries stand for the damage of 3, 2 and 1. A repeated command would add a fourth.
    await player.reads('Health Log (3)');
    // A count of exactly 1 rules out both a lost message and one delivered twice, in the sender's
    // window and in the other.
    expect(await player.now().getByText('Are you still there?').count()).toBe(1);
  }
});
