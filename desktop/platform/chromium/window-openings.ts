import type { Size } from '../platform';
import type { Connection } from './connection';
import type { Events } from './protocol';
import type { Session } from './session';

export type Opening = Events['Page.windowOpen'];

/**
 * Calls back before the page, or a frame of another site within it, opens a new window. The new window's page is
 * attached afterwards, and is paused until `Runtime.runIfWaitingForDebugger`.
 */
export async function watchOpenings(
  connection: Connection,
  session: Session,
  callback: (opening: Opening) => void,
): Promise<void> {
  session.on('Page.windowOpen', callback);
  session.on('Target.attachedToTarget', async ({ sessionId }) => {
    const frame = connection.session(sessionId);
    await watchOpenings(connection, frame, callback).catch(() => {});
    frame.post('Runtime.runIfWaitingForDebugger');
  });
  await Promise.all([
    session.send('Page.enable'),
    session.send('Target.setAutoAttach', {
      autoAttach: true,
      waitForDebuggerOnStart: true,
      flatten: true,
      filter: [{ type: 'iframe' }],
    }),
  ]);
}

/** The size in the features of `window.open()`, e.g. "width=900". */
export function sizeOf({ windowFeatures }: Opening): Size {
  const feature = (name: string) => windowFeatures.find((text) => text.startsWith(`${name}=`))?.split('=')[1];
  return { width: Number(feature('width') ?? 1280), height: Number(feature('height') ?? 800) };
}
