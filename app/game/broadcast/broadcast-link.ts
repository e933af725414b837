import { VisualEffect } from '#shared/api/game-events';
import { id, read, record } from '#shared/lib/reading';

/**
 * Between the game page and the broadcast window directly. The main process passes on the state of the table alone, and
 * keeps none for a window that loads later.
 */
const windows = new BroadcastChannel('qlmr.broadcast');

const ASK = 'what is on?';

/** Each match has a room of its own. */
const Match = record({ roomCode: id });

function listen(listener: (message: unknown) => void): () => void {
  const onMessage = ({ data }: MessageEvent) => listener(data);
  windows.addEventListener('message', onMessage);
  return () => windows.removeEventListener('message', onMessage);
}

/** Has the game page push the state of the table, changed or not. */
export function askForBroadcast(): void {
  windows.postMessage(ASK);
}

export function onBroadcastAsked(listener: () => void): () => void {
  return listen((message) => message === ASK && listener());
}

/** Says whose state is pushed, which doesn't tell one match from the next. */
export function broadcastMatch(roomCode: string): void {
  windows.postMessage({ roomCode });
}

export function onBroadcastMatch(listener: (roomCode: string) => void): () => void {
  return listen((message) => {
    const { success, output } = read(Match, message);
    if (success) listener(output.roomCode);
  });
}

export function broadcastEffect({ type, data }: VisualEffect): void {
  windows.postMessage({ type, data });
}

export function onBroadcastEffect(listener: (effect: VisualEffect) => void): () => void {
  return listen((message) => {
    const { success, output } = read(VisualEffect, message);
    if (success) listener(output);
  });
}
