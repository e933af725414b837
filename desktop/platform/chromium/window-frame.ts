import { setTimeout as wait } from 'node:timers/promises';
import type { Size, WindowOptions } from '../platform';
import { type Page, visibleSize } from './page';
import type { Bounds, WindowState } from './protocol';
import { type Place, placeFor, type Standing } from './window-placement';

type Limits = Pick<WindowOptions, 'minContentSize' | 'fitToScreen'> & { headless?: boolean | undefined };

/** The desktop applies changes with a delay, or not at all, so the result is checked several times. */
const CHECK_MS = 50;
const MOST_CHECKS = 10;

/** How often to check whether the user has resized a window whose page doesn't notice it. */
const WATCH_MS = 1000;

/** The browser can't change directly from these states to others, except to "normal". */
const DEAD_ENDS: readonly WindowState[] = ['minimized', 'fullscreen'];

function isAt(bounds: Bounds, place: Place, tolerance: number): boolean {
  const sides = ['left', 'top', 'width', 'height'] as const;
  return sides.every((side) => Math.abs(bounds[side] - (place[side] ?? bounds[side])) <= tolerance);
}

function isSmaller(size: Size, least: Size = { width: 0, height: 0 }): boolean {
  return size.width < least.width || size.height < least.height;
}

/**
 * The state, size and position of a native window. Calls are queued, and each waits until the desktop has applied the
 * change.
 */
export class WindowFrame {
  readonly #page: Page;
  readonly #limits: Limits;
  #last: Promise<unknown> = Promise.resolve();
  /** The size to apply when the window returns to the normal state. In other states the desktop decides on the size. */
  #postponed: Size | undefined;

  constructor(page: Page, limits: Limits) {
    this.#page = page;
    this.#limits = limits;
  }

  enter(state: WindowState): Promise<void> {
    return this.#inTurn(() => this.#enter(state));
  }

  leave(state: WindowState): Promise<void> {
    return this.#inTurn(async () => {
      if ((await this.#state()) === state) await this.#enter('normal');
    });
  }

  toggle(state: WindowState): Promise<void> {
    return this.#inTurn(async () => this.#enter((await this.#state()) === state ? 'normal' : state));
  }

  /** Whether the window is in this state after all previous calls have been completed. */
  isIn(state: WindowState): Promise<boolean> {
    return this.#inTurn(async () => (await this.#state()) === state);
  }

  /** Sets the size of the window's content, within the window's limits. */
  resize(wanted: Size): Promise<void> {
    return this.#inTurn(() => this.#resize(wanted));
  }

  /**
   * To be called after the user or the desktop has changed the window: applies the postponed size or the minimum size.
   */
  settle(): Promise<void> {
    return this.#inTurn(async () => {
      const { content } = await this.#standing();
      if (this.#postponed) await this.#resize(this.#postponed);
      else if (isSmaller(content, this.#limits.minContentSize)) await this.#resize(content, false);
    });
  }

  #inTurn<Answer>(work: () => Promise<Answer>): Promise<Answer> {
    const done = this.#last.then(work);
    this.#last = done.catch(() => {});
    return done;
  }

  async #enter(state: WindowState): Promise<void> {
    const before = await this.#state();
    if (before === state) return;
    if (state !== 'normal' && DEAD_ENDS.includes(before)) await this.#enter('normal');
    await this.#setBounds({ windowState: state });
    for (let checks = MOST_CHECKS; checks > 0 && (await this.#state()) === before; checks--) {
      await wait(CHECK_MS);
    }
  }

  async #resize(wanted: Size, isFitted = this.#limits.fitToScreen): Promise<void> {
    const { minContentSize: least, headless } = this.#limits;
    let wasThere = false;
    for (let checks = MOST_CHECKS; checks > 0; checks--) {
      const standing = await this.#standing();
      const { bounds } = standing;
      const isFree = bounds.windowState === 'normal';
      this.#postponed = isFree ? undefined : wanted;
      if (!isFree) return;
      const place = placeFor(wanted, standing, { least, isFitted, headless });
      // With a fractional display scale, sizes may be a little off. That only matters if an exact size is wanted.
      const isThere = isAt(bounds, place, isFitted ? 2 : 0);
      // `visibleSize` may still return the old size, so the bounds have to be right twice in a row.
      if (isThere && wasThere) return;
      wasThere = isThere;
      if (bounds.width === place.width - 1 && bounds.height === place.height - 1) {
        return this.#showOnRowMore(place);
      }
      if (!isThere) await this.#setBounds(place);
      await wait(CHECK_MS);
    }
  }

  /**
   * On X11 the browser makes a window one pixel smaller if it should have exactly the size of the screen. So make it
   * one row higher, and set the page's viewport to the exact size until the user resizes the window.
   */
  async #showOnRowMore({ width, height }: Size): Promise<void> {
    const { session } = this.#page;
    await this.#setBounds({ width, height: height + 1 });
    await session.send('Emulation.setDeviceMetricsOverride', {
      width,
      height,
      deviceScaleFactor: 0,
      mobile: false,
    });
    const endWithSize = async () => {
      do await wait(WATCH_MS);
      while ((await this.#window()).bounds.height === height + 1);
      session.post('Emulation.clearDeviceMetricsOverride');
    };
    endWithSize().catch(() => {
      // The window has been closed.
    });
  }

  async #standing(): Promise<Standing> {
    const { browser } = this.#page;
    const [{ bounds }, content, { screenInfos }] = await Promise.all([
      this.#window(),
      visibleSize(this.#page),
      browser.send('Emulation.getScreenInfos'),
    ]);
    const screen = screenInfos.find(({ isPrimary }) => isPrimary) ?? screenInfos[0];
    if (!screen) throw new Error('The browser reports no screen');
    return { bounds, content, screen };
  }

  async #state(): Promise<WindowState> {
    const { bounds } = await this.#window();
    return bounds.windowState;
  }

  #window() {
    return this.#page.browser.send('Browser.getWindowForTarget', { targetId: this.#page.id });
  }

  async #setBounds(bounds: Partial<Bounds>): Promise<void> {
    const { windowId } = await this.#window();
    await this.#page.browser.send('Browser.setWindowBounds', { windowId, bounds });
  }
}
