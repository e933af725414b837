/**
 * Keeps the page from leaving for addresses that no request is made for, as in "mailto:" and "about:blank". The
 * window layer sees the requests for all others and decides on them.
 */
export function guardNavigation(): void {
  navigation.addEventListener('navigate', (event) => {
    const { url, sameDocument } = event.destination;
    const isDownload = event.downloadRequest !== null;
    if (!sameDocument && !isDownload && !/^(https?|file):/.test(url)) event.preventDefault();
  });
}
