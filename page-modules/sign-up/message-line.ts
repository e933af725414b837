/** Doesn't touch an unchanged message: screen readers would read it again at every keystroke. */
export function showMessage(line: HTMLElement | null, message: string | null | undefined): void {
  if (!line || line.textContent === (message ?? '')) return;
  line.textContent = message ?? '';
  line.hidden = !message;
}
