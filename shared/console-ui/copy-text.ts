/** Puts a text on the clipboard, if the page may. */
export function copyText(text: string): void {
  if (text) void globalThis.navigator?.clipboard?.writeText(text).catch(() => {});
}
