/*
 * Answers a request from a shop's member with the same model that `displayModels` builds for real
 * screens. Without a `screenId` the model uses the sample settings, and a `playlistId` replaces
 * the ads afterwards.
 */
import type { DisplayModel } from '#shared/api/display-model';
import { sessions } from '../../accounts/sessions';
import { clock } from '../../core/clock';
import type { Ground } from '../../core/family';
import { Refusal } from '../../core/refusal';
import { shownPlaylist } from '../media/shown-ads';
import { memberOf } from '../shop';
import { shopBook } from '../shop-book';
import { displayModels } from './display-models';

/** The current picture of a screen, for the preview in the store hub. */
export function displayPreview({ http, use }: Ground) {
  const { existing } = use(shopBook);
  const { now } = use(clock);
  const modelOf = use(displayModels);

  http.get('/api/shops/:id/display-preview', use(sessions).member, (c) => {
    const shop = existing(c.req.param('id'));
    if (!memberOf(shop, c.var.account.player.id))
      throw new Refusal(403, 'Only those who work here see this.');
    const screenId = c.req.query('screenId');
    const screen = shop.screens.find(({ id }) => id === screenId) ?? null;
    // A missing `screenId` is fine and leaves `screen` null, but an id that matches none of the
    // shop's screens is refused rather than answered with the sample.
    if (screenId && !screen) throw new Refusal(404, 'This screen is no longer there.');
    const model = modelOf(shop, screen);
    // Previews a playlist that isn't assigned to the screen yet.
    const playlistId = c.req.query('playlistId');
    // The model was built for this request, so replacing its ads changes nothing stored on the
    // screen.
    if (playlistId) model.ads = shownPlaylist(shop, playlistId, now());
    return c.json<DisplayModel>(model);
  });
}
