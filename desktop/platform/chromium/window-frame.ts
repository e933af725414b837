import type { Size, WindowOptions } from '../platform';
import { fitContent } from './fit-content';
import { type Page, visiblePart } from './page';
import type { Bounds, WindowState } from './protocol';

type Limits = Pick<WindowOptions, 'minContentSize' | 'fitToScreen'>;

/** State, size and place of a native window. */
export class WindowFrame {
  readonly #page: Page;
  readonly #limits: Limits;
  /** Wanted in a state in which the desktop decides on the size, and due when the window leaves that. */
  #postponed: Size | undefined;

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

  /** Gives the content the wanted size, or else keeps its own, as far as the window's limits allow. */
  async resize(wanted = this.#postponed): Promise<void> {
    const { browser } = this.#page;
    const [{ windowId, bounds }, content, { screenInfos }] = await Promise.all([
      this.#window(),
      visiblePart(this.#page),
      browser.send('Emulation.getScreenInfos'),
    ]);
    const screen = screenInfos.find(({ isPrimary }) => isPrimary);
    const isFree = bounds.windowState === 'normal';
    this.#postponed = isFree ? undefined : wanted;
    if (!isFree || !screen) return;

    const space = {
      width: screen.availWidth - (bounds.width - content.width),
      height: screen.availHeight - (bounds.height - content.height),
    };
    const { minContentSize: least, fitToScreen } = this.#limits;
    // The user may have drawn the window onto another, larger screen.
    const mustFit = wanted !== undefined && fitToScreen;
    const size = fitContent(wanted ?? content, { least, most: mustFit ? space : undefined });
    if (size.width !== content.width || size.height !== content.height) {
      await browser.send('Browser.setContentsSize', { windowId, ...size });
    }
    if (mustFit) {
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
