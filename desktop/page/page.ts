import { openPageTransport } from '../platform/page/page-transport';
import { createDesktopBridge } from './bridge';

// Only set the bridge in a window of the application. In a browser tab, which developers use, there is no main process.
if (!matchMedia('(display-mode: browser)').matches) {
  Object.defineProperty(window, 'desktopBridge', { value: createDesktopBridge(openPageTransport()) });
}
