/** Downloads a text as a file. */
export function saveAsFile(name: string, type: string, text: string): void {
  const link = document.createElement('a');
  link.href = URL.createObjectURL(new Blob([text], { type }));
  link.download = name;
  link.click();
  // Revoking the URL before the download has started would cancel it.
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000);
}
