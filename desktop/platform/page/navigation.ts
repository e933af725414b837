/**
 * Blocks navigation to URLs such as "mailto:" and "about:blank", for which the browser makes no request.
 * `guardRequests` in the window layer checks all others.
 */
export function guardNavigation(): void {
  navigation.addEventListener('navigate', (event) => {
    const { url, sameDocument } = event.destination;
    const isDownload = event.downloadRequest !== null;
    if (!sameDocument && !isDownload && !/^(https?|file):/.test(url)) event.preventDefault();
  });
}
