/**
 * Focuses the first invalid field and returns whether there is one: text that the browser can't parse and would submit
 * as empty ("-" as a number, half a date), a `required` field without a value, or one with a `setCustomValidity`
 * message.
 */
export function refuseUnread(form: HTMLElement): boolean {
  const unread = [...form.querySelectorAll('input')].find(isUnread);
  if (!unread) return false;
  unread.reportValidity();
  unread.focus();
  return true;
}

function isUnread(field: HTMLInputElement): boolean {
  const { badInput, valueMissing, customError } = field.validity;
  return badInput || valueMissing || customError;
}
