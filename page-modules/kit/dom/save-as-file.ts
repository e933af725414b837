/** Has the browser save a text as a file of this name. */
export function saveAsFile(name: string, type: string, text: string): void {
  const link = document.createElement('a');
  link.href = URL.createObjectURL(new Blob([text], { type }));
  link.download = name;
  link.click();
  // The download has to have begun by then.
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000);
}
