import type { Size } from '../platform';
import type { Connection } from './connection';
import type { Events } from './protocol';
import type { Session } from './session';

export type Opening = Events['Page.windowOpen'];

/**
 * Calls back with each address that a page, or a frame of another site within it, is about to open in a new window.
 * The new window's page follows, waiting to be told to run.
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

/** The size that `window.open()` was asked for, with features as in "width=900". */
export function sizeOf({ windowFeatures }: Opening): Size {
  const feature = (name: string) => windowFeatures.find((text) => text.startsWith(`${name}=`))?.split('=')[1];
  return { width: Number(feature('width') ?? 1280), height: Number(feature('height') ?? 800) };
}
