/*
 * Loads the viewer's invitations and screen passes and keeps them for the visit. `loadInbox`
 * requests three lists together and then writes them into the object that `inbox` returns for the
 * same visit. A list that can't be read becomes empty without affecting the other two.
 */
import { type ApiResult, broughtBy } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import { hubApiErrorText } from '#modules/organizer-hub/change';
import type { Visit } from '#modules/organizer-hub/hub';
import { type HouseInvite, HouseInvitesAnswer } from '#shared/api/house-invites';
import { type ScreenPass, ScreenPassesAnswer } from '#shared/api/screen-passes';
import { ShopInvitesAnswer } from '#shared/api/shops';
import type { Read, Schema } from '#shared/lib/reading';

/** Invitations to the viewer, and passes to control shop screens. */
interface Inbox {
  houses: HouseInvite[];
  shops: ShopInvitesAnswer['invites'];
  passes: ScreenPass[];
  /** Errors of lists that failed to load. */
  errors: string[];
  /**
   * Tells "not loaded yet" from "loaded, but empty". It becomes true even if lists failed.
   */
  hasLoaded: boolean;
}

export const inbox = kept(
  (_: Visit): Inbox => ({ houses: [], shops: [], passes: [], errors: [], hasLoaded: false }),
);

export async function loadInbox(visit: Visit): Promise<void> {
  const get = (list: string) => visit.host.api('GET', `/me/${list}`);
  const lists = Promise.all([get('house-invites'), get('shop-invites'), get('screen-passes')]);
  const answers = await visit.frame.ask(lists, 'inbox');
  // Without answers the lists and errors stay as they were.
  if (!answers) return;

  const errors: string[] = [];
  const readOr = <S extends Schema>(answer: ApiResult, schema: S, failure: string): Read<S> | null => {
    const found = broughtBy(answer, schema);
    // An empty `failure` means that the list fails silently, as the passes do below.
    if (!found && failure) errors.push(hubApiErrorText(answer, failure));
    return found;
  };
  const [houses, shops, passes] = answers;
  const toHouses = readOr(houses, HouseInvitesAnswer, 'Could not load House invites')?.invites ?? [];
  // Changes the kept object in place, replacing old errors along with the lists.
  Object.assign(inbox(visit), {
    // Skip invitations without a name: the viewer couldn't know what they are for.
    houses: toHouses.filter(({ house }) => house.name !== ''),
    shops: readOr(shops, ShopInvitesAnswer, 'Could not load Shop invites')?.invites ?? [],
    passes: readOr(passes, ScreenPassesAnswer, '')?.passes ?? [],
    errors,
    hasLoaded: true,
  });
}
