import { hubApiErrorText } from '#shared/hub-ui/change';
import type { Markup } from '#shared/lib/markup';
import { empty, failed, skeleton } from '#shared/ui/kit/notices';
import type { ApiResult } from '#shared/ui/page-module/host-api';
import { kept } from '#shared/ui/page-module/kept';
import { pageEvents } from '#shared/ui/page-module/page-events';
import { type HouseDesk, housePath } from './house-desk';

const on = pageEvents<HouseDesk>()({
  actions: { reload: (_, desk) => desk.refresh() },
});

interface HouseConsoleList<Item> {
  /** Null until they have come. */
  items: readonly Item[] | null;
  error: string;
}

interface ListOptions<Item> {
  /** As the service calls it. */
  name: 'announcements' | 'bans' | 'events' | 'invites';
  read(answer: ApiResult): readonly Item[] | undefined;
  noneText: string;
  /** Puts back what is to be seen although it isn't in the list any more. */
  keep?(desk: HouseDesk, items: readonly Item[]): readonly Item[];
  draw(desk: HouseDesk, items: readonly Item[]): Markup;
}

/** A list that a tab shows beside the house. What was loaded stays while it comes anew, and when that fails. */
export function houseList<Item>({ name, read, noneText, keep, draw }: ListOptions<Item>) {
  const state = kept((_: HouseDesk): HouseConsoleList<Item> => ({ items: null, error: '' }));
  return {
    on,
    /** As far as they have come. */
    items: (desk: HouseDesk): readonly Item[] => state(desk).items ?? [],
    /** For what an answer told of an entry. */
    change(desk: HouseDesk, edit: (item: Item) => Item): void {
      const own = state(desk);
      own.items = own.items?.map(edit) ?? null;
    },
    async load(desk: HouseDesk): Promise<void> {
      const answer = await desk.frame.ask(desk.host.api('GET', housePath(desk, name)), name);
      if (!answer) return;
      const items = read(answer);
      if (items) state(desk).items = items;
      state(desk).error = items ? '' : hubApiErrorText(answer, 'Could not load this list');
    },
    draw(desk: HouseDesk): Markup {
      const { items: listed, error } = state(desk);
      const items = listed && (keep?.(desk, listed) ?? listed);
      if (items) return items.length > 0 ? draw(desk, items) : empty(noneText);
      return error ? failed(error, on.action('reload')) : skeleton();
    },
  };
}
