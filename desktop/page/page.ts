import { openPageTransport } from '../platform/page/page-transport';
import { createDesktopBridge } from './bridge';

// Developers also open the page in a plain browser, where nothing would answer it.
if (!matchMedia('(display-mode: browser)').matches) {
  Object.defineProperty(window, 'desktopBridge', { value: createDesktopBridge(openPageTransport()) });
}
