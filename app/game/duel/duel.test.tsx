/*
 * Tests the duel controls against a fake connection: `tell` plays an event from the service, and
 * `sent` collects the commands that go out, as pairs of event name and payload. Each test starts
 * as player `ada`, seated with `bea` in room HEARTH, with an empty `sent`. The tests share the
 * real stores, so the setup leaves the previous game before joining again. They cover sending
 * effects, answering proposals, reconnecting, cutting the feed, the stepper, chat reports and the
 * reading of abilities.
 */
import { act, useState } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { DamageType } from '#shared/dice-throne/damage-types';
import { press } from '../../core/testing/controls';
import { fakeConnection } from '../../core/testing/fake-connection';
import { render } from '../../core/testing/render';
import { useTableStore, watchTable } from '../room/table-store';
import { useGameStore } from '../session/game-store';
import { ControlsRow } from './controls-row';
import { NOTHING_PLANNED, pendingAbilityUse, sendEffects, statusIdOf } from './duel-commands';
import { FeedCutToggle } from './feed-cut-toggle';
import { stepsOf } from './hero-ability-panel';
import { ProposalPanel } from './proposal-panel';
import { Stepper } from './stepper';
import { usePlan } from './use-plan';

vi.mock('../../core/realtime/game-socket', () => import('../../core/testing/fake-game-socket'));

/**
 * This one array is read throughout, so it is emptied with `sent.length = 0`; a new array would
 * not be the one that was taken out here.
 */
const { sent } = fakeConnection;
/**
 * `act` makes React apply the resulting store updates before the next assertion reads the page.
 */
const tell = (event: string, value?: object) => act(() => fakeConnection.tell(event, value));
const seat = (id: string) => ({ id, displayName: id.toUpperCase() });
const STATE = { roomCode: 'HEARTH', players: [seat('ada'), seat('bea')] };
/**
 * An attack by `bea` on `ada`, so the player under test is the defender and may answer it.
 */
const PROPOSAL = {
  amount: 6,
  type: 'normal',
  word: 'POW',
  attackerName: 'BEA',
  defenderName: 'ADA',
  defenderId: 'ada',
  attackerHeal: 2,
};

beforeEach(() => {
  fakeConnection.setConnected(true);
  useGameStore.getState().leaveGame();
  useGameStore.getState().joinGame('HEARTH', 'ada');
  tell('game:state', STATE);
  // Drops whatever the setup itself sent, so that `sent[0]` is the first command of the test.
  sent.length = 0;
  // Vitest calls a function returned from `beforeEach` after the test, which here ends the watch.
  return watchTable();
});

const said = () => sent.map(([event]) => event);
const lines = () => useGameStore.getState().chatMessages.map(({ text }) => text);
/**
 * The type is PURE rather than the default NORMAL, so a proposal that lost its type would be
 * noticed.
 */
const plan = (effects: object) => ({ ...NOTHING_PLANNED, damageType: DamageType.PURE, ...effects });

test('gains that come with damage are proposed to the defender, and others are applied at once', () => {
  expect(sendEffects(plan({ damage: 6, heal: 2 }), 'bea')).toBe(true);
  expect(said()).toEqual(['game:propose_damage', 'game:trigger_animation']);
  // The gains that are zero are missing from the payload, and the heal travels as `attackerHeal`.
  // `roomCode` and `playerId` are not set by `sendEffects`; they are added on the way out.
  expect(sent[0]?.[1]).toEqual({
    roomCode: 'HEARTH',
    playerId: 'ada',
    targetId: 'bea',
    amount: 6,
    type: 'pure',
    word: 'POW',
    attackerHeal: 2,
  });
  sent.length = 0;
  expect(sendEffects(plan({ cpGain: 3 }), 'bea')).toBe(true);
  // Only a heal plays an animation on this path, so a CP gain leaves a single command.
  expect(sent).toEqual([['game:apply_effects', { roomCode: 'HEARTH', playerId: 'ada', cpGain: 3 }]]);

  sent.length = 0;
  // Damage needs a target, and a plan with all zeros has nothing to send. Both report false
  // without a command.
  expect(sendEffects(plan({ damage: 6 }), undefined)).toBe(false);
  expect(sendEffects(plan({}), 'bea')).toBe(false);
  expect(sent).toEqual([]);
});

/**
 * Joins `usePlan` and the controls row as the table does, with a plain button in place of the
 * ability panel.
 */
function Controls() {
  const { row, plan } = usePlan();
  const ultimate = { ...NOTHING_PLANNED, damage: 12, damageType: DamageType.ULTIMATE };
  return (
    <>
      <button type="button" onClick={() => plan(ultimate)}>
        Use
      </button>
      <ControlsRow opponentId="bea" {...row} />
    </>
  );
}

test('using an ability focuses the send button, and its damage type stays selected', async () => {
  const { host } = render(<Controls />);
  const type = () => host.querySelector('select')?.value;
  await press('Use');
  expect([type(), document.activeElement?.textContent]).toEqual(['ultimate', 'Send']);
  await press('Send');
  expect(sent[0]?.[1]).toMatchObject({ amount: 12, type: 'ultimate' });
  // Sending must not reset the selected type.
  expect(type()).toBe('ultimate');
});

test('both sides can adjust a proposal, and only the defender can answer it, once', async () => {
  const { host } = render(<ProposalPanel />);
  expect(host.textContent).toContain('Attacker → Defender');
  expect(host.querySelector('button')).toBeNull();
  tell('game:damage_proposed', PROPOSAL);
  expect(host.textContent).toContain('ADA takes 6 damage. BEA heals 2.');
  // This adjustment carries the player's own id and the next one the opponent's; the opponent's 4
  // is what must show.
  tell('game:proposal_adjusted', { adjustedBy: 'ada', finalDamage: 1, counterDamage: 0, defenderHeal: 0 });
  tell('game:proposal_adjusted', { adjustedBy: 'bea', finalDamage: 4, counterDamage: 1, defenderHeal: 0 });
  expect(host.textContent).toContain('ADA takes 4 instead of 6. BEA takes 1 counter');
  // Two presses take the damage from 4 to 2. The adjustment to 3 that follows bears the player's
  // own id, like a late echo of the first press, and must not overwrite the 2.
  for (const _ of [1, 2]) await press('Less');
  tell('game:proposal_adjusted', { adjustedBy: 'ada', finalDamage: 3, counterDamage: 1, defenderHeal: 0 });
  expect(host.textContent).toContain('ADA takes 2 instead of 6. BEA takes 1 counter');
  // Each press of the stepper has sent an adjustment of its own; these are cleared so that only
  // answers are counted.
  sent.length = 0;
  const seat = { roomCode: 'HEARTH', playerId: 'ada' };
  const answer = { ...seat, finalDamage: 2, counterDamage: 1, defenderHeal: 0 };
  // Until the service reacts, further presses must not send another answer: it would apply to the next proposal.
  for (const button of ['Confirm', 'Confirm', 'Send Back', 'Deny']) await press(button);
  expect(sent).toEqual([['game:resolve_damage', answer]]);
  await press('Reset');
  // Reset goes back to the proposed 6 and drops the counter-damage.
  expect(host.textContent).toContain('ADA takes 6 damage.');

  tell('game:damage_proposed', PROPOSAL);
  await press('Send Back');
  const asProposed = { finalDamage: 6, counterDamage: 0, defenderHeal: 0 };
  // The proposal has the same numbers as the one before, yet it can be answered, because each
  // proposal brings a new answer object.
  expect(sent.at(-1)).toEqual(['game:send_back_proposal', { reason: 'Disputed', ...seat, ...asProposed }]);
  tell('game:damage_proposed', PROPOSAL);
  await press('Deny');
  expect(sent.at(-1)).toEqual(['game:cancel_proposal', seat]);

  // Now `bea` is the defender, so `ada` must not be offered the Confirm button.
  tell('game:damage_proposed', { ...PROPOSAL, defenderId: 'bea' });
  expect(host.querySelector('section')?.textContent).not.toContain('Confirm');
  tell('game:damage_resolved');
  expect(useTableStore.getState().proposal).toBeNull();
});

test('pending questions are still open after a reconnect and can be answered again', async () => {
  render(<ProposalPanel />);
  tell('game:damage_proposed', PROPOSAL);
  await press('Confirm');
  tell('game:elimination_pending', { eliminatedId: 'ada' });
  tell('game:result_declared', { declaredBy: 'bea', declaredByName: 'BEA', result: 'win' });
  tell('game:timer_started', { startedBy: 'bea', targetId: 'ada', endsAt: Date.now() + 90_000 });
  act(() => fakeConnection.setConnected(false));
  act(() => fakeConnection.setConnected(true));
  sent.length = 0;
  // The same answer was already given before the connection dropped. It can go out again only if
  // the reconnect has cleared the record of the given answer.
  await press('Confirm');
  expect(said()).toEqual(['game:resolve_damage']);
  const { eliminationPending, resultDeclaration, timerState } = useGameStore.getState();
  const open = [useTableStore.getState().proposal, eliminationPending, resultDeclaration, timerState];
  expect(open).not.toContain(null);
});

test('a cut feed stays cut in a rematch, but not for another opponent', async () => {
  const { host } = render(<FeedCutToggle opponent={seat('bea')} />);
  await press('Cut Feed');
  expect(host.textContent).toBe('Restore Feed');
  // Starts a watch and ends it at once, to pass from one match to the next. The cut must outlive
  // that.
  act(() => watchTable()());
  expect(host.textContent).toBe('Restore Feed');
  // The cut is tied to a player's id, so a toggle for `eve` starts uncut while `bea` stays cut.
  expect(render(<FeedCutToggle opponent={seat('eve')} />).host.textContent).toBe('Cut Feed');
});

function Counter() {
  const [value, setValue] = useState(0);
  return <Stepper label="Damage" value={value} onChange={setValue} />;
}

test('a held button keeps counting until it is released', () => {
  vi.useFakeTimers();
  const { host } = render(<Counter />);
  const more = host.querySelector<HTMLElement>('[aria-label="More"]');
  const point = (type: string) => act(() => more?.dispatchEvent(new PointerEvent(type, { bubbles: true })));
  const shown = () => host.querySelector('output')?.textContent;
  point('pointerdown');
  // Advances one second in steps of 50 ms, each in its own `act`, so that `Counter` renders the
  // new value before the next tick builds on it.
  for (let step = 0; step < 20; step += 1) act(() => vi.advanceTimersByTime(50));
  const held = Number(shown());
  expect(held).toBeGreaterThan(3);
  point('pointerup');
  // A browser fires a click after the pointer is released. That click belongs to the hold and must
  // not count once more.
  act(() => more?.click());
  act(() => vi.advanceTimersByTime(1000));
  expect(shown()).toBe(String(held));
  // A click with no press before it, as from the keyboard, still adds one.
  act(() => more?.click());
  expect(shown()).toBe(String(held + 1));
});

test('returned proposals and upkeep effects are reported in the chat', () => {
  vi.useFakeTimers();
  const proposal = { amount: 6, type: 'normal' };
  // The damage equals the proposed 6, so only the counter is reported as a suggestion.
  tell('game:proposal_sent_back', { sentBackBy: 'BEA', proposal, adjustedDamage: 6, adjustedCounter: 2 });
  tell('game:proposal_sent_back', { sentBackBy: 'BEA', proposal, adjustedDamage: 4, reason: 'Disputed' });
  // An upkeep that changed nothing leaves no line: four events give three messages.
  tell('game:upkeep_resolved', { playerName: 'ADA', damage: 0, healing: 0, removedEffects: [] });
  tell('game:upkeep_resolved', { playerName: 'ADA', damage: 2, healing: 0, removedEffects: ['Burn'] });
  vi.runAllTimers();
  expect(lines()).toEqual([
    'BEA sent back 6 normal damage (suggested: counter→2)',
    'BEA sent back 6 normal damage (suggested: dmg→4) — "Disputed"',
    'ADA took 2 status effect damage. Expired: Burn',
  ]);
});

test('damage and damage type of an ability are read from its fields or its text', () => {
  const ability = (effects: string[], ...activationRequirements: object[]) => ({
    slot: 1,
    name: 'Small Spark',
    type: 'offensive',
    effects,
    activationRequirements: activationRequirements.map((step) => ({ dice: [], ...step })),
  });
  const typeOf = (...given: Parameters<typeof pendingAbilityUse>) => pendingAbilityUse(...given).damageType;
  expect(pendingAbilityUse(ability(['Deal 5 PURE damage'], { damage: 5 }), false)).toMatchObject({
    name: 'Small Spark',
    damage: 5,
    damageType: 'pure',
  });
  // Both words occur, and `collateral` comes first in the text, but the order of the pattern list
  // decides.
  expect(typeOf(ability(['collateral, undefendable']), false)).toBe('undefendable');
  // A type that is named but unknown becomes normal. The text is not consulted, although it says
  // pure.
  expect(typeOf(ability(['pure damage'], { damageType: 'odd' }), false)).toBe('normal');
  // Only the `isUltimate` argument can give ultimate damage; the next line shows that it also
  // overrides a named type.
  expect(typeOf(ability([], { damageType: 'ultimate' }), false)).toBe('normal');
  expect(typeOf(ability([], { damageType: 'normal' }), true)).toBe('ultimate');
  // A step is labelled by its name, else by its tier, else by its position: the third has neither
  // and becomes T3.
  expect(stepsOf(ability([], { name: 'Three' }, { tier: 2 }, {}))).toEqual(['Three', 'T2', 'T3']);
  // Each run of spaces becomes one underscore, and the ends aren't trimmed.
  expect(statusIdOf(' Frost  Bite ')).toBe('_frost_bite_');
});
