/*
 * Checks which Enter presses StepPanel passes on: the first counts because the panel focuses
 * itself on mounting, the repeated one is dropped, and the last one has the button as its target.
 */
import { act } from 'react';
import { expect, test, vi } from 'vitest';
import { pressKey } from '../../core/testing/controls';
import { render } from '../../core/testing/render';
import { StepPanel } from './step-panel';

test('Enter continues once per key press if the panel itself has the focus, but not from a control in it', () => {
  const goOn = vi.fn();
  const { host } = render(
    <StepPanel step="welcome" onEnter={goOn}>
      <button type="button">Pick</button>
    </StepPanel>,
  );
  pressKey('Enter');
  pressKey('Enter', { repeat: true });
  act(() => host.querySelector('button')?.focus());
  pressKey('Enter');
  expect(goOn).toHaveBeenCalledOnce();
});
