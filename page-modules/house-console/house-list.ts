import { atOnce } from '#modules/kit/frame/at-once';
import { forgetSaid } from '#modules/kit/frame/changes';
import type { ApiResult } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import { pageEvents } from '#modules/kit/frame/page-events';
import { button } from '#modules/kit/pieces/button';
import { hubApiErrorText } from '#modules/organizer-hub/change';
import { html, type Markup } from '#shared/lib/markup';
import { type HouseDesk, housePath } from './house-desk';
import { emptyLine, loadingBox } from './house-pieces';

type ListName = 'announcements' | 'bans' | 'events' | 'invites';

/** Lists that are outdated because of a change elsewhere. */
const dropped = kept((_: HouseDesk) => new Set<ListName>());

/** Marks a list as outdated. It is reloaded when its tab is opened again. */
export function dropList(desk: HouseDesk, name: ListName): void {
  dropped(desk).add(name);
}

interface HouseConsoleList<Item> {
  /** Null until loaded. */
  items: readonly Item[] | null;
  isLoading: boolean;
  error: string;
}

interface ListOptions<Item> {
  /** The name of the list in the API path. */
  name: ListName;
  read(answer: ApiResult): readonly Item[] | undefined;
  noneText: string;
  draw(desk: HouseDesk, items: readonly Item[]): Markup;
}

/**
 * A list that a tab loads in addition to the House. Its old entries stay visible while it is reloaded and if that
 * fails.
 */
export function houseList<Item>({ name, read, noneText, draw }: ListOptions<Item>) {
  const state = kept(
    (_: HouseDesk): HouseConsoleList<Item> => ({ items: null, isLoading: false, error: '' }),
  );

  async function load(desk: HouseDesk): Promise<void> {
    const own = state(desk);
    if (dropped(desk).delete(name)) own.items = null;
    Object.assign(own, { isLoading: true, error: '' });
    const answer = await desk.frame.ask(desk.host.api('GET', housePath(desk, name)), name);
    if (!answer) return;
    const items = read(answer);
    own.isLoading = false;
    if (items) own.items = items;
    else own.error = hubApiErrorText(answer, 'Could not load this list');
  }

  const on = pageEvents<HouseDesk>()({
    actions: {
      'h-retry'(_: { key: string }, desk) {
        forgetSaid(desk);
        return load(desk);
      },
    },
  });

  return {
    on,
    load,
    /** The loaded entries, or an empty list. */
    items: (desk: HouseDesk): readonly Item[] => state(desk).items ?? [],
    /** The current entries, or undefined if they don't arrive within a second. */
    async newest(desk: HouseDesk): Promise<readonly Item[] | undefined> {
      const answer = await atOnce(desk.host.api('GET', housePath(desk, name)));
      return answer ? read(answer) : undefined;
    },
    /** Loads the list if it is missing or outdated. */
    ensure(desk: HouseDesk): Promise<void> | undefined {
      const { items, isLoading } = state(desk);
      return (items || isLoading) && !dropped(desk).has(name) ? undefined : load(desk);
    },
    /** Updates entries after the service has answered a change. */
    change(desk: HouseDesk, edit: (item: Item) => Item): void {
      const own = state(desk);
      own.items = own.items?.map(edit) ?? null;
    },
    draw(desk: HouseDesk): Markup {
      const { items, error } = state(desk);
      if (error) {
        const retry = button('Try again', { accent: 'cyan', on: on.action('h-retry', { key: name }) });
        return html`${emptyLine(error)} ${retry}`;
      }
      if (!items) return loadingBox();
      return items.length > 0 ? draw(desk, items) : emptyLine(noneText);
    },
  };
}
