import { message } from '#shared/ui/kit/notices';
import { kept } from '#shared/ui/page-module/kept';
import type { HouseDesk } from './house-desk';

/**
 * The entry of a list that shows as a form in its place. It stays there when somebody else deletes it, so that nothing
 * goes that is just being typed.
 */
export function editedEntry<Item extends { id: string }>() {
  const state = kept((_: HouseDesk) => ({ item: null as Item | null, place: 0 }));
  return {
    open(desk: HouseDesk, items: readonly Item[], id: string): void {
      const place = items.findIndex((item) => item.id === id);
      Object.assign(state(desk), { item: items[place] ?? null, place });
    },
    /** Only this one, if it is named: another may have been opened while it was saved. */
    close(desk: HouseDesk, id?: string): void {
      const own = state(desk);
      if (id === undefined || own.item?.id === id) own.item = null;
    },
    is: (desk: HouseDesk, { id }: Item) => state(desk).item?.id === id,
    keptIn(desk: HouseDesk, items: readonly Item[]): readonly Item[] {
      const { item, place } = state(desk);
      return item && !items.some(({ id }) => id === item.id) ? items.toSpliced(place, 0, item) : items;
    },
  };
}

export const deletedMeanwhile = message({
  tone: 'error',
  text: 'Somebody else has deleted this meanwhile. What you wrote stays here until you leave it.',
});
