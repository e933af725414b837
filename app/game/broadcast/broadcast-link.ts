import { VisualEffect } from '#shared/api/game-events';
import { id, read, record } from '#shared/lib/reading';

/**
 * Messages between the game page and the broadcast window. They don't pass through the main process, which only relays
 * `BroadcastState` and keeps no copy of it for a broadcast window that loads later.
 */
const windows = new BroadcastChannel('qlmr.broadcast');

const ASK = 'what is on?';

/** Identifies the match whose state is pushed: `BroadcastState` itself has no id. */
const Match = record({ roomCode: id });

function listen(listener: (message: unknown) => void): () => void {
  const onMessage = ({ data }: MessageEvent) => listener(data);
  windows.addEventListener('message', onMessage);
  return () => windows.removeEventListener('message', onMessage);
}

/** Asks the game page to push its state at once, even if it hasn't changed. */
export function askForBroadcast(): void {
  windows.postMessage(ASK);
}

export function onBroadcastAsked(listener: () => void): () => void {
  return listen((message) => message === ASK && listener());
}

/** Tells the broadcast window which match the pushed state belongs to: `BroadcastState` has no id of its own. */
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
