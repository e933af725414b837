/** An unchanged message is left alone, so that screen readers don't read it again at every keystroke. */
export function showMessage(line: HTMLElement | null, message: string | null | undefined): void {
  if (!line || line.textContent === (message ?? '')) return;
  line.textContent = message ?? '';
  line.hidden = !message;
}
