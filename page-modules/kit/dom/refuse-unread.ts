/**
 * Leads to the first field whose text the browser can't read, as "-" for a number or half a date, and which it would
 * hand over as empty; or that is `required` and is empty, or has a complaint of its own (`setCustomValidity`). Answers
 * whether there is one.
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
