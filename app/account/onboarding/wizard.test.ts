/*
 * Runs the wizard without components, against a fake service, and checks which steps there are,
 * which requests go out and where the player ends up. Each test calls begin for a new wizard and
 * drives it through the actions that the buttons use. Choices are saved in the background, so the
 * tests wait before they check what was saved.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { useProfileStore } from '../../core/profile/profile-store';
import { useAuthStore } from '../../core/session/auth-store';
import { fakeService, refusal } from '../../core/testing/fake-service';
import { interruptedOnboarding } from './interrupted-onboarding';
import { createWizard, wizardPosition } from './wizard';

const navigate = vi.fn();

beforeEach(() => {
  // A new wizard resumes an interrupted onboarding, so a record from an earlier test would change
  // where it starts.
  localStorage.clear();
  vi.clearAllMocks();
  vi.spyOn(console, 'error').mockImplementation(() => {});
  useAuthStore.setState({
    playerId: 'p1',
    emailVerified: true,
    isNewUser: true,
    hasCompletedOnboarding: false,
  });
  useProfileStore.setState({ profile: null });
});

/**
 * The returned functions read the state anew at each call; an object kept from an earlier wizard()
 * call would show old values.
 */
function begin() {
  const wizard = createWizard(navigate);
  return {
    wizard: wizard.getState,
    step: () => wizardPosition(wizard.getState()).step,
    steps: () => wizardPosition(wizard.getState()).steps.join(' '),
    // Only goes forward. The step must be the current one or a later one in the list, because next
    // does nothing on the last step and the loop would then never end.
    walkTo(step: string) {
      while (wizardPosition(wizard.getState()).step !== step) wizard.getState().next();
    },
  };
}

test("the steps depend on the choices, and verifying the address doesn't remove its step", () => {
  fakeService({});
  // Has to be set before begin, since createWizard reads it once; the change after begin must not
  // remove the verify step.
  useAuthStore.setState({ emailVerified: false });
  const { wizard, steps } = begin();
  useAuthStore.setState({ emailVerified: true });
  const rest = 'cameraSetup cameraQuality matchmaking guidelines consent';
  expect(steps()).toBe(`verify welcome gamePacks ${rest}`);
  wizard().choose({ selectedGames: ['DICE_THRONE'] });
  expect(steps()).toBe(`verify welcome gamePacks characters ${rest}`);
  wizard().choose({ shopOwnerOnly: true });
  expect(steps()).toBe('verify welcome gamePacks guidelines');
});

test('games are saved each time their step is left, and when skipping only if they have changed', async () => {
  // Even refused saves count as sent: the first skip below sends nothing, as the empty selection
  // equals the last one handed over.
  const sent = fakeService({ 'PATCH /api/players/p1': refusal(400) });
  const { wizard, walkTo } = begin();
  const chooseAndGoOn = (selectedGames: 'MTG'[]) => {
    walkTo('gamePacks');
    wizard().choose({ selectedGames });
    wizard().next();
    wizard().back();
  };
  chooseAndGoOn(['MTG']);
  chooseAndGoOn(['MTG']);
  // Sends an empty list rather than leaving the games out, because MTG was sent before.
  chooseAndGoOn([]);
  wizard().goHome();
  wizard().choose({ shopOwnerOnly: true });
  wizard().goHome();
  await vi.waitFor(() =>
    expect(sent.map(({ body }) => body)).toEqual([
      { accountIntent: 'player', preferredGames: ['MTG'] },
      { accountIntent: 'player', preferredGames: ['MTG'] },
      { accountIntent: 'player', preferredGames: [] },
      { accountIntent: 'shop', preferredGames: [] },
    ]),
  );
});

test('after a reload the onboarding continues at the same step with the same choices', () => {
  fakeService({});
  const { wizard, walkTo } = begin();
  expect(interruptedOnboarding.read()).toBeNull();
  wizard().choose({ selectedGames: ['DICE_THRONE'] });
  walkTo('characters');
  wizard().choose({ ownedHeroes: new Set(['monk']) });

  // A second wizard stands for the reload: it reads what the first one kept.
  const again = begin();
  expect(again.step()).toBe('characters');
  expect([...again.wizard().ownedHeroes]).toEqual(['monk']);
  // With no games, packs or heroes left there is nothing to resume, so the record goes even in the
  // middle of the steps.
  again.wizard().choose({ selectedGames: [], ownedHeroes: new Set() });
  expect(interruptedOnboarding.read()).toBeNull();
  again.wizard().choose({ selectedGames: ['MTG'] });
  again.wizard().goHome();
  expect(interruptedOnboarding.read()).toBeNull();
});

test('skipping the first step saves only that the account belongs to a player', async () => {
  const sent = fakeService({});
  begin().wizard().goHome();
  await vi.waitFor(() => expect(sent).toHaveLength(1));
  expect(sent).toMatchObject([{ call: 'PATCH /api/players/p1', body: { accountIntent: 'player' } }]);
  // toMatchObject ignores extra fields, so the absence needs a check of its own.
  expect(sent[0]?.body).not.toHaveProperty('preferredGames');
  expect(useAuthStore.getState()).toMatchObject({ isNewUser: false, hasCompletedOnboarding: true });
  expect(navigate).toHaveBeenCalledWith('/');
});

test('heroes are saved once per selection, and an empty selection is saved, too', async () => {
  const sent = fakeService({
    'GET /api/players/p1': { id: 'p1', displayName: 'Fern' },
    'PATCH /api/players/p1': {},
    'PUT /api/players/p1/collection': {},
  });
  const collections = () => sent.filter(({ call }) => call.startsWith('PUT')).map(({ body }) => body);
  const { wizard, walkTo } = begin();
  wizard().choose({ selectedGames: ['DICE_THRONE'] });
  // The first two selections both become 'loki,monk', so only the first is sent; the empty one
  // differs and is sent as an empty list.
  for (const heroes of [['monk', 'loki'], ['loki', 'monk'], []]) {
    walkTo('characters');
    wizard().choose({ ownedHeroes: new Set(heroes) });
    wizard().next();
    wizard().back();
    await vi.waitFor(() => expect(useProfileStore.getState().isLoading).toBe(false));
  }
  await vi.waitFor(() =>
    expect(collections()).toEqual([{ characterIds: ['loki', 'monk'] }, { characterIds: [] }]),
  );
});

test('heroes are saved even if the request for the games is still running, and a refusal is kept as an error', async () => {
  // The request for the games never settles; the heroes have a queue of their own and go out
  // regardless.
  fakeService({
    'PATCH /api/players/p1': () => new Promise<Response>(() => {}),
    'PUT /api/players/p1/collection': refusal(400, { error: 'No such hero' }),
  });
  const { wizard, walkTo } = begin();
  wizard().choose({ selectedGames: ['DICE_THRONE'] });
  walkTo('characters');
  wizard().choose({ ownedHeroes: new Set(['monk']) });
  wizard().next();
  await vi.waitFor(() => expect(useProfileStore.getState().error).toBe('No such hero'));
});

test.each([
  ['accepts', true, ['POST /api/me/safety-capture-consent']],
  ['refuses', false, []],
])('a player who %s the consent can go on to the camera settings', (_, consentChecked, calls) => {
  const sent = fakeService({});
  const { wizard } = begin();
  wizard().choose({ consentChecked });
  wizard().setUpCameras();
  expect(sent.map(({ call }) => call)).toEqual(calls);
  expect(navigate).toHaveBeenCalledWith('/settings/camera');
});

test.each([
  ['already works for a shop', { shops: [{ id: 's1' }] }, '/store'],
  ['has no shop yet', { shops: [] }, '/local-shops/submit'],
  ['gets a server error', refusal(500, { shops: [{ id: 's1' }] }), '/local-shops/submit'],
  ['gets no answer', () => Promise.reject(new TypeError('Failed to fetch')), '/local-shops/submit'],
])('a shop owner who %s is sent to the right page, once', async (_, answer, path) => {
  // The server error carries a shop in its body, which must not count: a failed lookup leads to
  // the form.
  fakeService({ 'GET /api/me/shops': answer });
  const { finishAsShopOwner } = begin().wizard();
  // The second call finds isFinishing set and returns, hence one navigation.
  await Promise.all([finishAsShopOwner(), finishAsShopOwner()]);
  expect(navigate.mock.calls).toEqual([[path]]);
  expect(useAuthStore.getState().hasCompletedOnboarding).toBe(true);
});
