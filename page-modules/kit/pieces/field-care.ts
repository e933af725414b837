import { countText } from '#shared/lib/texts';
import { toast } from './toast';

/** So long a press takes. */
const PRESS_MS = 250;

const FIELDS = 'input:not([type="hidden"]), select, textarea';

const caredFor = new WeakSet<Document>();

/** Says or prevents what browsers do to fields without a word: once for all of a document, whoever draws them. */
export function careForFields(): void {
  if (caredFor.has(document)) return;
  caredFor.add(document);
  document.addEventListener('wheel', keepNumber, { capture: true, passive: true });
  document.addEventListener('paste', tellOfCut, true);
  document.addEventListener('focusout', tellOfUnread, true);
  document.addEventListener('keydown', keepFormOfSearch, true);
  document.addEventListener('submit', ({ target }) => target instanceof Element && forgetNotes(target), true);
}

/** Whoever scrolls past the number that they have just entered doesn't mean to change it. */
function keepNumber({ target }: Event): void {
  const isAtRisk =
    target instanceof HTMLInputElement && target.type === 'number' && target === document.activeElement;
  if (!isAtRisk || target.readOnly) return;
  // Only for this event, which goes on to scroll the page.
  target.readOnly = true;
  setTimeout(() => {
    target.readOnly = false;
  }, 0);
}

/** Enter in a search field would send the form around it, unless the form is there for the search alone. */
function keepFormOfSearch(event: KeyboardEvent): void {
  const { key, target } = event;
  const isSearch = target instanceof HTMLInputElement && target.matches('[type="search"], [role="combobox"]');
  if (key !== 'Enter' || !isSearch) return;
  const fields = [...(target.form?.elements ?? [])].filter((one) => one.matches(FIELDS));
  if (fields.length > 1) event.preventDefault();
}

function tellOfCut({ target, clipboardData }: ClipboardEvent): void {
  if (!(target instanceof HTMLInputElement || target instanceof HTMLTextAreaElement)) return;
  const { maxLength, value, selectionStart, selectionEnd } = target;
  const pasted = clipboardData?.getData('text').replaceAll('\r\n', '\n') ?? '';
  const kept = value.length - ((selectionEnd ?? 0) - (selectionStart ?? 0));
  if (maxLength < 0 || kept + pasted.length <= maxLength) return;
  const text = `The end was cut off: there is room for ${countText(maxLength, 'character')}.`;
  // What is said goes with the next input, and this one is still to come.
  setTimeout(() => note(target, text), 0);
}

/** The browser hands it over as if the field were empty. */
function tellOfUnread({ target }: Event): void {
  if (!(target instanceof HTMLInputElement && target.validity.badInput)) return;
  const tell = () => {
    if (target.validity.badInput && target !== document.activeElement)
      markWrong(target, target.validationMessage);
  };
  // What makes room at once would move the button away on which the mouse is just being pressed.
  setTimeout(tell, PRESS_MS);
}

/** Leads to a field that holds what can't be sent, and says beside it why, until it is changed or sent again. */
export function refuseField(field: HTMLElement, text: string): void {
  forgetNotes(field.closest('form') ?? field);
  markWrong(field, text);
  // What sticks to the edge of the window would cover a field that is only just in view.
  field.scrollIntoView({ block: 'center' });
  field.focus({ preventScroll: true });
}

function markWrong(field: HTMLElement, text: string): void {
  const said = note(field, text);
  if (!said) return;
  said.id = `${field.id}-note`;
  field.setAttribute('aria-invalid', 'true');
  field.setAttribute('aria-errormessage', said.id);
}

function note(field: HTMLElement, text: string): HTMLElement | null {
  const place = field.closest('.qlmr-field, [data-takes-notes]');
  if (!place) {
    toast({ tone: 'error', text });
    return null;
  }
  forgetNotes(place);
  const said = document.createElement('p');
  said.className = 'qlmr-field__error';
  said.dataset.note = '';
  said.setAttribute('role', 'alert');
  said.textContent = text;
  place.append(said);
  field.addEventListener('input', () => forgetNotes(place), { once: true });
  return said;
}

function forgetNotes(place: Element): void {
  for (const said of place.querySelectorAll('[data-note]')) said.remove();
  for (const field of place.querySelectorAll('[aria-errormessage]')) {
    field.removeAttribute('aria-invalid');
    field.removeAttribute('aria-errormessage');
  }
}
