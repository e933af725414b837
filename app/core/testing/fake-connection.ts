type Listener = (...args: unknown[]) => void;

const listeners = new Map<string, Set<Listener>>();

/** What the client has said, each time the event with its values. */
const sent: unknown[][] = [];

/** What the service answers to single messages, by their events. It says nothing to others. */
const answers: Record<string, unknown> = {};

function tell(event: string, ...args: unknown[]): void {
  for (const listener of [...(listeners.get(event) ?? [])]) listener(...args);
}

const socket = {
  connected: false,
  on(event: string, listener: Listener) {
    listeners.set(event, (listeners.get(event) ?? new Set()).add(listener));
  },
  off(event: string, listener: Listener) {
    listeners.get(event)?.delete(listener);
  },
  connect() {},
  disconnect() {},
  onAny() {},
  offAny() {},
  onAnyOutgoing() {},
  offAnyOutgoing() {},
  emit: (...message: unknown[]) => sent.push(message),
  async emitWithAck(event: string, message: unknown) {
    sent.push([event, message]);
    return event in answers ? answers[event] : new Promise(() => {});
  },
  timeout: () => ({
    async emitWithAck(event: string, message: unknown) {
      sent.push([event, message]);
      if (!(event in answers)) throw new Error('operation has timed out');
      return answers[event];
    },
  }),
};

/** Plays the service's part on the app-wide connection. */
export const fakeConnection = {
  sent,
  answers,
  tell,
  setConnected(connected: boolean) {
    socket.connected = connected;
    tell(connected ? 'connect' : 'disconnect');
  },
};

/** For `vi.mock` in place of `realtime/socket`. */
export const fakeSocketModule = { getSocket: () => socket, getConnectedSocket: () => socket };

/** For `vi.mock` in place of `realtime/service-connection`, for connections that a store opens itself. */
export const fakeServiceConnection = { connectionAsPlayer: () => socket };
