import { pageTransport } from '../platform/page/page-transport';
import { createDesktopBridge } from './bridge';

// Framed documents belong to others: finding the bridge would make them take themselves for the client page.
if (window === top) {
  Object.defineProperty(window, 'desktopBridge', { value: createDesktopBridge(pageTransport) });
}
