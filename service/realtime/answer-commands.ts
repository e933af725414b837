import type { Socket } from 'socket.io';
import type { EventTable } from '#shared/api/events';
import { type Read, read } from '#shared/lib/reading';
import { Refusal } from '../core/refusal';

/**
 * The return value of a handler, or the error of its refusal, is sent back if the client asked for an acknowledgement.
 */
export type CommandHandlers<Table extends EventTable> = {
  [Event in keyof Table]?: (message: Read<Table[Event]>) => unknown;
};

async function answerOf(task: () => unknown): Promise<unknown> {
  try {
    return await task();
  } catch (error) {
    if (error instanceof Refusal) return error.body;
    throw error;
  }
}

/** Registers handlers for the commands of a protocol file. Messages that the schema can't read are ignored. */
export function answerCommands<Table extends EventTable>(
  connection: Pick<Socket, 'on'>,
  table: Table,
  handlers: CommandHandlers<Table>,
): void {
  const named: Readonly<Record<string, ((message: never) => unknown) | undefined>> = handlers;
  for (const [command, schema] of Object.entries(table)) {
    const handler = named[command] as ((message: unknown) => unknown) | undefined;
    if (!handler) continue;
    connection.on(command, async (message: unknown, answer: unknown) => {
      const { success, output } = read(schema, message);
      if (!success) return;
      const said = await answerOf(() => handler(output));
      if (typeof answer === 'function') answer(said ?? {});
    });
  }
}
