type Listener = (...args: unknown[]) => void;

const listeners = new Map<string, Set<Listener>>();

/** The messages that the client sent: the event, then its arguments. */
const sent: unknown[][] = [];

/** Event → the acknowledgement of the service. Other events get none. */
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

/** The service's side of the app-wide connection. */
export const fakeConnection = {
  sent,
  answers,
  tell,
  setConnected(connected: boolean) {
    socket.connected = connected;
    tell(connected ? 'connect' : 'disconnect');
  },
};

/** Use with `vi.mock` to replace `realtime/socket`. */
export const fakeSocketModule = { getSocket: () => socket, getConnectedSocket: () => socket };

/** Use with `vi.mock` to replace `realtime/service-connection`, for stores that open a connection of their own. */
export const fakeServiceConnection = { connectionAsPlayer: () => socket };
