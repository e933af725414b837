const CONTROLS =
  'a, button, input, select, textarea, label, summary, [role="button"], [role="option"], [role^="menuitem"]';

/** What was pressed, and what it said then. */
interface Press {
  control: Element;
  words: string;
}

const PRESSING_KEYS = ['Enter', ' '];

/** Whoever clicks these twice wants to see what they open. */
const OPENERS = 'button[aria-expanded], summary';

/**
 * Leaves out presses that were meant for something else than what they hit: the second click of a double click, or a
 * key that is still held, when another control or a dialog has come in the place of the first. A button that says
 * something else by now is another one, too. Whoever clicks the same button fast, as a stepper, is heard each time,
 * unless the button opens something, which the second click would close.
 */
export function ignoreStrayPresses(): () => void {
  let meant: Press | null = null;

  function judge(event: UIEvent, isFirst: boolean): void {
    const press = pressOn(event.target);
    if (isFirst) meant = press;
    const isMeant = press?.control === meant?.control && press?.words === meant?.words;
    const isRepeated = event.detail > 1 || (event instanceof KeyboardEvent && event.repeat);
    if (isMeant && !(isRepeated && press?.control.matches(OPENERS))) return;
    event.preventDefault();
    event.stopImmediatePropagation();
  }

  const listening = new AbortController();
  const options = { capture: true, signal: listening.signal };
  window.addEventListener('mousedown', (event) => judge(event, event.detail < 2), options);
  // Keys and scripts click as well, without a count.
  window.addEventListener('click', (event) => event.detail > 0 && judge(event, false), options);
  window.addEventListener(
    'keydown',
    (event) => PRESSING_KEYS.includes(event.key) && judge(event, !event.repeat),
    options,
  );
  return () => listening.abort();
}

function pressOn(target: EventTarget | null): Press | null {
  if (!(target instanceof Element)) return null;
  const hit = target.closest(CONTROLS) ?? target;
  // The browser passes a click on a label on to its control.
  const control = (hit instanceof HTMLLabelElement && hit.control) || hit;
  // Numbers may count on while the button stays the same.
  const words =
    control.localName === 'button' ? (control.getAttribute('aria-label') ?? control.textContent) : '';
  return { control, words: words.replace(/\d+/g, '') };
}
