/*
 * Checks the form fields through the page they produce: the labels and descriptions of a text
 * field, the value a select reports, and the conversion in `CapitalsInput`.
 */
import { expect, test, vi } from 'vitest';
import { fill } from '../../testing/controls';
import { render } from '../../testing/render';
import { CapitalsInput } from './capitals-input';
import { SelectField } from './select-field';
import { TextField } from './text-field';

test('a field labels its control and describes it with the hint and the error', () => {
  const field = (error: string | null) => (
    <TextField label="Name" hint="3 to 20 characters" error={error} value="A" onChange={vi.fn()} />
  );
  const { host, redraw } = render(field(null));
  const input = host.querySelector('input');
  // Follows the ids in `aria-describedby` to their elements, so an id without an element would
  // show up as undefined. The order is that in which the texts are read out: the hint, then the
  // error.
  const description = () =>
    input
      ?.getAttribute('aria-describedby')
      ?.split(' ')
      .map((id) => document.getElementById(id)?.textContent);
  expect(input?.labels?.[0]?.textContent).toBe('Name');
  expect(description()).toEqual(['3 to 20 characters']);
  // Without an error the attribute must be absent, not `false`.
  expect(input?.hasAttribute('aria-invalid')).toBe(false);
  redraw(field('Too short'));
  expect(description()).toEqual(['3 to 20 characters', 'Too short']);
  expect(input?.getAttribute('aria-invalid')).toBe('true');
});

test('a select returns the value of the chosen option', async () => {
  const onChange = vi.fn();
  const options = [
    { value: 'bo1', label: 'One game' },
    { value: 'bo3', label: 'Best of three' },
  ] as const;
  render(<SelectField label="Format" name="format" options={options} value="bo1" onChange={onChange} />);
  await fill('format', 'bo3');
  expect(onChange).toHaveBeenCalledWith('bo3');
});

test('a code is converted to upper case and cut to its maximum length, and the caret stays', async () => {
  const onChange = vi.fn();
  const { host } = render(<CapitalsInput name="code" value="" maxLength={3} onChange={onChange} />);
  const input = host.querySelector('input');
  // The caret is set only if the conversion changed the text, so the input has to contain
  // something to convert.
  const setSelection = vi.spyOn(input as HTMLInputElement, 'setSelectionRange');
  // `a7bc` becomes `A7BC` and is cut to `A7B`. The component has to cut it itself, because
  // `maxLength` limits typing but not values set by a script.
  await fill('code', 'a7bc');
  expect(onChange).toHaveBeenCalledWith('A7B');
  expect(setSelection).toHaveBeenCalled();
});
