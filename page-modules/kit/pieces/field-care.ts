import { countText } from '#shared/lib/texts';
import { toast } from './toast';

/** How long a press of the mouse button may take. */
const PRESS_MS = 250;

const FIELDS = 'input:not([type="hidden"]), select, textarea';

const caredFor = new WeakSet<Document>();

/** Corrects browser behaviour that surprises users of form fields, for a whole document. Repeated calls do nothing. */
export function careForFields(): void {
  if (caredFor.has(document)) return;
  caredFor.add(document);
  document.addEventListener('wheel', keepNumber, { capture: true, passive: true });
  document.addEventListener('paste', tellOfCut, true);
  document.addEventListener('focusout', tellOfUnread, true);
  document.addEventListener('keydown', keepFormOfSearch, true);
  document.addEventListener('submit', ({ target }) => target instanceof Element && forgetNotes(target), true);
}

/** Keeps the mouse wheel from changing a focused number field while the user scrolls the page. */
function keepNumber({ target }: Event): void {
  const isAtRisk =
    target instanceof HTMLInputElement && target.type === 'number' && target === document.activeElement;
  if (!isAtRisk || target.readOnly) return;
  // A read-only field ignores the wheel, and the event still scrolls the page.
  target.readOnly = true;
  setTimeout(() => {
    target.readOnly = false;
  }, 0);
}

/** Keeps Enter in a search field from submitting the form around it, unless the form has no other field. */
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
  // Wait for the paste's own input event, which would remove the note again.
  setTimeout(() => note(target, text), 0);
}

/** Shows an error for text that the browser can't parse: it would submit the field as empty. */
function tellOfUnread({ target }: Event): void {
  if (!(target instanceof HTMLInputElement && target.validity.badInput)) return;
  const tell = () => {
    if (target.validity.badInput && target !== document.activeElement)
      markWrong(target, target.validationMessage);
  };
  // Inserting the error at once would shift the button that the user is just pressing.
  setTimeout(tell, PRESS_MS);
}

/** Focuses an invalid field and shows the error beside it until the field is changed or the form is sent again. */
export function refuseField(field: HTMLElement, text: string): void {
  forgetNotes(field.closest('form') ?? field);
  markWrong(field, text);
  // Centre it: at the edge of the window, sticky elements could cover the field.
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
