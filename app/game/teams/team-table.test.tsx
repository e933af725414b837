/*
 * Tests the match screen for two teams from the view of the player "ada", with a fake connection
 * in place of the server. `tell` plays the part of the server and delivers events, and `sent`
 * collects what the screen sends. Before each test the game store leaves and joins the game again
 * and receives a fresh state, so the tests don't depend on each other's proposals or eliminations.
 * The last test renders `CameraGrid` alone, because it needs its own media.
 */
import { act, useState } from 'react';
import { MemoryRouter } from 'react-router';
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { fill, press } from '../../core/testing/controls';
import { fakeConnection } from '../../core/testing/fake-connection';
import { fakeService } from '../../core/testing/fake-service';
import { loadParts } from '../../core/testing/parts';
import { render } from '../../core/testing/render';
import { watchTable } from '../room/table-store';
import type { TableView } from '../room/table-view';
import type { PeerMedia } from '../room/use-table-media';
import { useGameStore } from '../session/game-store';
import { CameraGrid } from './camera-grid';
import { TeamTable } from './team-table';

vi.mock('../../core/realtime/game-socket', () => import('../../core/testing/fake-game-socket'));
beforeAll(loadParts);

const { sent, tell } = fakeConnection;
/**
 * The display name is the id in capitals. Tests rely on this when they name an attacker, as in
 * "ADA" for "ada".
 */
const seat = (id: string, team?: string) => ({
  id,
  displayName: id.toUpperCase(),
  characterId: `hero of ${id}`,
  health: 50,
  maxHealth: 50,
  isConnected: true,
  team,
});
/**
 * The teams are interleaved and "ada" isn't first, so the screen has to sort the players by side
 * itself. "late" has no team yet and must not turn up among the opponents.
 */
const TEAMS = [seat('bea', '2'), seat('ada', '1'), seat('dot', '2'), seat('cy', '1'), seat('late')];
/**
 * Holds just the fields that these tests need, hence the cast. Without peers, no board has a
 * stream.
 */
const view = {
  media: { peers: new Map(), isMuted: false },
  localTransform: undefined,
} as unknown as TableView;

beforeEach(() => {
  fakeService({});
  fakeConnection.setConnected(true);
  useGameStore.getState().leaveGame();
  // Joining comes before the state below and makes "ada" the viewer.
  useGameStore.getState().joinGame('FOUR', 'ada');
  tell('game:state', { roomCode: 'FOUR', mode: '2v2', players: TEAMS, hostId: 'ada' });
  // Drops whatever joining has sent, so that `sent[0]` is the first message caused by a test.
  sent.length = 0;
});

/**
 * Plays the parent that owns the choice of shown players. `TeamTable` doesn't keep it, so without
 * this state the pickers would have no effect.
 */
function Table() {
  const [shown, setShown] = useState({});
  return (
    <MemoryRouter>
      <TeamTable view={view} shown={shown} onShow={setShown} />
    </MemoryRouter>
  );
}

test('one hero of each side is shown, only the player’s own has abilities, and damage targets the shown opponent', async () => {
  const { host } = render(<Table />);
  const side = (name: string) => host.querySelector(`[aria-label="${name}"]`)?.textContent ?? '';
  // The picker of the own team comes first in the page and that of the opponents last, so the two
  // ends of this list are the two pickers.
  const options = [...host.querySelectorAll('option')].map(({ textContent }) => textContent);
  expect(options.slice(0, 2)).toEqual(['ADA (You)', 'CY']);
  expect(options.slice(-2)).toEqual(['BEA', 'DOT']);
  expect(side('Your team')).toContain('hero of ada');
  // This text stands for the ability section, which is offered for the viewer's own hero but not
  // for a teammate's.
  expect(side('Your team')).toContain('No ability list');
  expect(side('Opponents')).toContain('hero of bea');

  await fill('member', 'cy');
  await fill('opponent', 'dot');
  expect(side('Your team')).toContain('hero of cy');
  expect(side('Your team')).not.toContain('No ability list');
  expect(side('Opponents')).toContain('hero of dot');

  // One press raises the amount to 1, the value expected in the message.
  await press('More');
  await press('Send');
  expect(sent[0]).toMatchObject(['game:propose_damage', { targetId: 'dot', amount: 1 }]);
});

test('eliminated players can’t be targeted and can’t send effects', async () => {
  const { host } = render(<Table />);
  // Eliminates exactly the players named. The others are set back to not eliminated, so after the
  // later call for "ada" the player "dot" is in the game again.
  const fell = (...ids: string[]) =>
    act(async () => {
      const players = TEAMS.map((player) => ({ ...player, isEliminated: ids.includes(player.id) }));
      tell('game:state', { roomCode: 'FOUR', mode: '2v2', players, hostId: 'ada' });
    });
  // Messages without a target are skipped, since this test is about who gets hit.
  const targets = () => sent.map(([, value]) => (value as { targetId?: string }).targetId).filter(Boolean);
  await fill('opponent', 'dot');
  // "dot" is still the shown opponent but can't be hit any more, so the damage has to go to "bea",
  // the next opponent in the list.
  await fell('dot');
  await press('More');
  await press('Send');
  expect(targets()).toEqual(['bea']);

  await fell('ada');
  expect(host.textContent).toContain('You are out. Your team plays on.');
  const controls = [...host.querySelectorAll('button')].filter(({ disabled }) => !disabled);
  const names = controls.map(({ textContent }) => textContent);
  expect(names).not.toContain('Send');
});

test('a proposal has controls only for its attacker and its defender', async () => {
  const { host } = render(<Table />);
  // Returns the function that ends the watching, which is called after the last proposal.
  const watching = watchTable();
  const propose = (attackerName: string, defenderId: string) =>
    act(async () => {
      const defenderName = defenderId.toUpperCase();
      tell('game:damage_proposed', { amount: 4, type: 'normal', attackerName, defenderName, defenderId });
    });
  const mayDeny = () => host.textContent?.includes('Deny');
  await propose('BEA', 'cy');
  // The names of the two players are followed by the summary, which itself begins with the
  // defender. That is why "CY" appears twice.
  expect(host.textContent).toContain('BEA → CY CY takes 4 damage.');
  expect(mayDeny()).toBe(false);
  // The viewer is recognised as the defender by id, and in the next proposal as the attacker by
  // display name.
  await propose('BEA', 'ada');
  expect(mayDeny()).toBe(true);
  await propose('ADA', 'dot');
  expect(mayDeny()).toBe(true);
  watching();
});

test('only the other team is asked to confirm a declared result', async () => {
  render(<Table />);
  const declare = (id: string) =>
    act(async () => tell('game:result_declared', { declaredBy: id, declaredByName: id, result: 'win' }));
  // "cy" is a teammate, so the viewer gets a notice rather than a question.
  await declare('cy');
  expect(document.body.textContent).not.toContain('declared they won');
  expect(document.body.textContent).toContain('cy declared that your team won.');
  await declare('dot');
  expect(document.body.textContent).toContain('dot declared they won');
});

test('each board shows the connection state of its player and is mirrored independently', async () => {
  // A peer without streams and connection, with the given fields changed.
  const peer = (media: Partial<PeerMedia>) => ({
    ...{ board: null, voice: null, face: null, isConnected: false, reconnectState: null },
    ...media,
  });
  // "bea" is reconnecting for the second time. "dot" is connected although its last reconnect
  // state is "failed", and the board must show it as live.
  const peers = new Map([
    ['bea', peer({ reconnectState: 2 })],
    ['dot', peer({ isConnected: true, reconnectState: 'failed' })],
  ]);
  // Takes the first and the third player and skips "ada" between them.
  const [bea, , dot] = useGameStore.getState().gameState?.players ?? [];
  if (!bea || !dot) throw new Error('The test state has no players');
  tell('game:state', { roomCode: 'FOUR', players: TEAMS, cameraUnconfirmed: ['dot'] });
  const media = { ...view.media, peers };
  const { host } = render(
    <CameraGrid view={{ ...view, media }} partner={undefined} opponents={[bea, dot]} />,
  );
  // In page order: the two opponents, the own board and the empty place of the partner.
  const tiles = [...host.querySelectorAll('.qlmr-board')];
  const texts = tiles.map(({ textContent }) => textContent);
  expect(texts[0]).toContain('Attempt 2/3');
  expect(texts[1]).toContain("LIVEDOT's BoardCamera areas not confirmed");
  expect(texts[2]).toContain('Your Board');
  // An exact match, so the empty tile has no badge and no view buttons.
  expect(texts[3]).toBe('Waiting for player...');
  await press('Mirror');
  const turned = tiles.map((tile) => tile.querySelector('video')?.style.transform);
  // Only the first board has turned. Empty strings, not undefined, show that each of the four
  // boards has a video element, even the one without a player.
  expect(turned).toEqual(['scaleX(-1)', '', '', '']);
});
