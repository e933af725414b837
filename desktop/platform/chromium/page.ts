import type { Size } from '../platform';
import type { Session } from './session';

/** One page of the browser, with what it takes to speak to it and about it. */
export interface Page {
  /** Also the id of its top frame. */
  id: string;
  session: Session;
  browser: Session;
}

/**
 * Evaluates code where the page's own scripts can't have changed what it uses. As the user's doing it may open a window,
 * and so may the page for a moment.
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

/** How much of the page the window shows, in pixels of the desktop whatever the page's zoom. */
export async function visibleSize({ session }: Page): Promise<Size> {
  const { cssVisualViewport } = await session.send('Page.getLayoutMetrics');
  const { clientWidth, clientHeight, zoom } = cssVisualViewport;
  return { width: Math.round(clientWidth * zoom), height: Math.round(clientHeight * zoom) };
}
