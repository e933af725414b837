import type { Size, WindowOptions } from '../platform';
import { fitContent } from './fit-content';
import { type Page, visiblePart } from './page';
import type { Bounds, WindowState } from './protocol';

type Limits = Pick<WindowOptions, 'minContentSize' | 'fitToScreen'>;

/** State, size and place of a native window. */
export class WindowFrame {
  readonly #page: Page;
  readonly #limits: Limits;

  constructor(page: Page, limits: Limits) {
    this.#page = page;
    this.#limits = limits;
  }

  async enter(state: WindowState): Promise<void> {
    const { windowId, bounds } = await this.#window();
    if (bounds.windowState === state) return;
    // The browser refuses to go from one special state straight to another.
    if (bounds.windowState !== 'normal') await this.#setBounds(windowId, { windowState: 'normal' });
    if (state !== 'normal') await this.#setBounds(windowId, { windowState: state });
  }

  async toggle(state: WindowState): Promise<void> {
    const left = await this.leave(state);
    if (!left) await this.enter(state);
  }

  /** Answers whether the window was in that state. */
  async leave(state: WindowState): Promise<boolean> {
    const { windowId, bounds } = await this.#window();
    if (bounds.windowState !== state) return false;
    await this.#setBounds(windowId, { windowState: 'normal' });
    return true;
  }

  /**
   * Gives the content the wanted size, or else keeps its own, as far as the window's limits allow. In its special
   * states a window has the size that the desktop gives it.
   */
  async resize(wanted?: Size): Promise<void> {
    const { browser } = this.#page;
    const [{ windowId, bounds }, content, { screenInfos }] = await Promise.all([
      this.#window(),
      visiblePart(this.#page),
      browser.send('Emulation.getScreenInfos'),
    ]);
    const screen = screenInfos.find(({ isPrimary }) => isPrimary);
    if (bounds.windowState !== 'normal' || !screen) return;

    const space = {
      width: screen.availWidth - (bounds.width - content.width),
      height: screen.availHeight - (bounds.height - content.height),
    };
    const { minContentSize: least, fitToScreen } = this.#limits;
    const size = fitContent(wanted ?? content, { least, most: fitToScreen ? space : undefined });
    if (size.width !== content.width || size.height !== content.height) {
      await browser.send('Browser.setContentsSize', { windowId, ...size });
    }
    if (wanted && fitToScreen) {
      await this.#setBounds(windowId, {
        left: screen.availLeft + Math.max(0, Math.round((space.width - size.width) / 2)),
        top: screen.availTop + Math.max(0, Math.round((space.height - size.height) / 2)),
      });
    }
  }

  #window() {
    return this.#page.browser.send('Browser.getWindowForTarget', { targetId: this.#page.id });
  }

  #setBounds(windowId: number, bounds: Partial<Bounds>) {
    return this.#page.browser.send('Browser.setWindowBounds', { windowId, bounds });
  }
}
