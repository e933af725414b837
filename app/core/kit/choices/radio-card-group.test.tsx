/*
 * Checks `RadioCardGroup` and `OptionCard` together, with three cards of which the middle one is
 * disabled. The chosen style is kept in the test component, so a key press has to pass through
 * `onSelect` and a new render before the checks see it.
 */
import { useState } from 'react';
import { expect, test } from 'vitest';
import { pressKey } from '../../testing/controls';
import { render } from '../../testing/render';
import { OptionCard } from './option-card';
import { RadioCardGroup } from './radio-card-group';

const STYLES = ['casual', 'ranked', 'draft'];

function PlayStyle() {
  const [style, setStyle] = useState('casual');
  return (
    <RadioCardGroup label="Play style">
      {STYLES.map((value) => (
        <OptionCard
          key={value}
          value={value}
          label={value}
          selected={value === style}
          onSelect={setStyle}
          disabled={value === 'ranked'}
          disabledReason="Not this season"
        />
      ))}
    </RadioCardGroup>
  );
}

test('arrow keys select the next card and skip disabled ones', () => {
  const { host } = render(<PlayStyle />);
  const card = (value: string) => host.querySelector<HTMLElement>(`[data-value="${value}"]`);
  // Reads the selection rather than the focus, because the arrow keys must do more than move the
  // focus.
  const chosen = () => host.querySelector<HTMLElement>('[aria-checked="true"]')?.dataset.value;

  card('casual')?.focus();
  // From `casual`, right skips `ranked` and reaches `draft`; Home returns to `casual`. Left wraps
  // around to `draft`, down wraps to `casual`, and End selects `draft`.
  const steps = ['ArrowRight', 'Home', 'ArrowLeft', 'ArrowDown', 'End'].map((key) => {
    pressKey(key);
    return chosen();
  });
  expect(steps).toEqual(['draft', 'casual', 'draft', 'casual', 'draft']);
  // The selected card is the group's one Tab stop.
  expect(STYLES.map((value) => card(value)?.tabIndex)).toEqual([-1, -1, 0]);
});

test('a disabled card shows its reason', () => {
  const { host } = render(<PlayStyle />);
  const ranked = host.querySelector<HTMLElement>('[data-value="ranked"]');
  // The card isn't natively disabled, so this click does reach its handler.
  ranked?.click();
  expect(ranked?.getAttribute('aria-checked')).toBe('false');
  expect(ranked?.title).toBe('Not this season');
  const reason = document.getElementById(ranked?.getAttribute('aria-describedby') ?? '');
  expect(reason?.textContent).toBe('Not this season');
});
