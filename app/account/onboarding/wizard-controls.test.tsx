/*
 * Presses Next through the real WizardControls and wizard to show that the second click of a
 * double click is ignored.
 */
import { act } from 'react';
import { expect, test } from 'vitest';
import { useStore } from 'zustand';
import { useAuthStore } from '../../core/session/auth-store';
import { fakeService } from '../../core/testing/fake-service';
import { render } from '../../core/testing/render';
import { createWizard } from './wizard';
import { WizardControls } from './wizard-controls';

const wizard = createWizard(() => {});

function Controls() {
  return <WizardControls wizard={useStore(wizard)} />;
}

test('a double click goes only one step further', () => {
  useAuthStore.setState({ playerId: 'p1' });
  // Leaving the gamePacks step saves the games, so the last click sends this request.
  fakeService({ 'PATCH /api/players/p1': {} });
  const { host } = render(<Controls />);
  const click = (detail: number) =>
    act(() => {
      // Looked up for each click, as a render may have replaced the button.
      const next = [...host.querySelectorAll('button')].find(({ textContent }) => textContent === 'Next');
      next?.dispatchEvent(new MouseEvent('click', { bubbles: true, detail }));
    });
  click(1);
  click(2);
  expect(wizard.getState().stepIndex).toBe(1);
  click(1);
  expect(wizard.getState().stepIndex).toBe(2);
});
