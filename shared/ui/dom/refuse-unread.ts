/**
 * Leads to the first field whose text the browser can't read, as "-" for a number or half a date, and which it would
 * hand over as empty; or that is `required` and is empty. Answers whether there is one.
 */
export function refuseUnread(form: HTMLFormElement): boolean {
  const unread = [...form.elements].find(
    (field) => field instanceof HTMLInputElement && (field.validity.badInput || field.validity.valueMissing),
  );
  if (!(unread instanceof HTMLInputElement)) return false;
  unread.reportValidity();
  unread.focus();
  return true;
}
