import type { Size } from '../platform';
import type { Session } from './session';

/** A page of the browser with its sessions. */
export interface Page {
  /** Also the id of the page's top frame. */
  id: string;
  session: Session;
  browser: Session;
}

/**
 * Evaluates code in an isolated world, where the page's scripts can't have replaced any functions. With `userGesture`
 * it counts as a user action, so the code may open a window, and so may the page for a moment.
 */
export async function evaluateApart(
  { id, session }: Page,
  expression: string,
  { userGesture = false } = {},
): Promise<unknown> {
  const { executionContextId: contextId } = await session.send('Page.createIsolatedWorld', {
    frameId: id,
    worldName: 'window-layer',
  });
  const { result, exceptionDetails } = await session.send('Runtime.evaluate', {
    expression,
    contextId,
    userGesture,
    awaitPromise: true,
    returnByValue: true,
  });
  if (exceptionDetails) throw new Error(exceptionDetails.exception?.description ?? exceptionDetails.text);
  return result.value;
}

/** The size of the visible part of the page in desktop pixels, independent of its zoom. */
export async function visibleSize({ session }: Page): Promise<Size> {
  const { cssVisualViewport } = await session.send('Page.getLayoutMetrics');
  const { clientWidth, clientHeight, zoom } = cssVisualViewport;
  return { width: Math.round(clientWidth * zoom), height: Math.round(clientHeight * zoom) };
}
