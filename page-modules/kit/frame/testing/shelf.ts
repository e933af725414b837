import type { HostApi } from '#modules/kit/frame/host-api';
import type { PageFrame } from '#modules/kit/frame/page-frame';
import { id, list, number, type Read, record, text } from '#shared/lib/reading';

export const Games = list(record({ id, name: text, players: number }));

/** The context of a mounted shelf: the state that its tabs draw and change. */
export interface Shelf {
  frame: PageFrame;
  api: HostApi;
  tab: 'games' | 'lending';
  /** Null until loaded. */
  games: Read<typeof Games> | null;
  gamesFailed: boolean;
  search: string;
  refresh(): Promise<void>;
}
