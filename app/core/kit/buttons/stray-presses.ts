const CONTROLS =
  'a, button, input, select, textarea, label, summary, [role="button"], [role="option"], [role^="menuitem"]';

/** A pressed control, with its label and the screen at that time. */
interface Press {
  control: Element;
  words: string;
  /** Without the query, which also changes when the player turns a page. */
  screen: string | undefined;
}

const PRESSING_KEYS = ['Enter', ' '];

/** A double click on one of these is meant to open it. The second click would close it again. */
const OPENERS = 'button[aria-expanded], summary';

/**
 * Ignores clicks and key presses that were meant for another control: the second click of a double click, or a key that
 * is still held down, after the first one opened a dialog or put another control in that place. A button whose label
 * has changed counts as another one. Fast clicks on the same button all count, e.g. on a stepper, except on the
 * `OPENERS` and after the first one has opened another screen: that screen would get a second entry in the history.
 *
 * Returns the function that stops it.
 */
export function ignoreStrayPresses(): () => void {
  let meant: Press | null = null;

  function judge(event: UIEvent, isFirst: boolean): void {
    const press = pressOn(event.target);
    if (isFirst) meant = press;
    const isMeant = press?.control === meant?.control && press?.words === meant?.words;
    const isRepeated = event.detail > 1 || (event instanceof KeyboardEvent && event.repeat);
    const isDone = press?.control.matches(OPENERS) || press?.screen !== meant?.screen;
    if (isMeant && !(isRepeated && isDone)) return;
    event.preventDefault();
    event.stopImmediatePropagation();
  }

  const listening = new AbortController();
  const options = { capture: true, signal: listening.signal };
  window.addEventListener('mousedown', (event) => judge(event, event.detail < 2), options);
  // Clicks by the keyboard or a script have the count 0.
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
  // The browser forwards a click on a label to its control.
  const control = (hit instanceof HTMLLabelElement && hit.control) || hit;
  // Leave out digits: a button with a counter in its label is still the same.
  const words =
    control.localName === 'button' ? (control.getAttribute('aria-label') ?? control.textContent) : '';
  return { control, words: words.replace(/\d+/g, ''), screen: location.hash.split('?')[0] };
}
