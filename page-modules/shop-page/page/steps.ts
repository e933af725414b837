import { recordOf } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';

/** Shared by the claim and report sections: one request at a time, with a line for its result. */

const busy = new WeakSet<HTMLElement>();

function setDisabled(block: HTMLElement, isDisabled: boolean): void {
  for (const button of block.querySelectorAll('button')) button.disabled = isDisabled;
}

export function showMessage(line: HTMLElement | null, text: string, isGood = false): void {
  if (!line) return;
  line.textContent = text;
  line.hidden = text === '';
  for (const name of line.classList) {
    if (name.endsWith('__msg')) line.classList.toggle(`${name}--ok`, isGood);
  }
}

/**
 * Calls the host and disables the block's buttons meanwhile. Resolves to null after an error, which is shown in `line`.
 */
export async function askHost(
  block: HTMLElement,
  line: HTMLElement | null,
  ask: () => unknown,
): Promise<{ answer: unknown } | null> {
  if (busy.has(block)) return null;
  busy.add(block);
  showMessage(line, '');
  setDisabled(block, true);
  try {
    return { answer: await ask() };
  } catch (error) {
    const said = textOf(recordOf(error).message);
    showMessage(line, said || 'Something went wrong. Try again.');
    return null;
  } finally {
    busy.delete(block);
    setDisabled(block, false);
  }
}
