/*
 * Lists, saves, renames and deletes the presets of a shop, which are kept in the shop's own
 * presets array. The routes get the shop through shopFor, which is asked for the 'screens.manage'
 * right. Names go through readScreenName, so presets follow the same rules for names as screens
 * do.
 */
import { randomUUID } from 'node:crypto';
import { NewPreset, type PresetRecord, type PresetsAnswer } from '#shared/api/screens';
import { DISPLAY_PRESETS_MAX } from '#shared/displays/screen-limits';
import { textOf } from '#shared/lib/texts';
import { sessions } from '../../accounts/sessions';
import type { Ground } from '../../core/family';
import { Refusal } from '../../core/refusal';
import { bodyFields, readBody } from '../../core/request-body';
import { shopBook } from '../shop-book';
import { readScreenName } from './screen-name';

/** Saved designs for a shop's screens. */
export function presets({ http, use }: Ground) {
  const { member } = use(sessions);
  const { shopFor } = use(shopBook);
  const PRESETS = '/api/shops/:id/display-presets';

  http.get(PRESETS, member, (c) => {
    const { presets } = shopFor(c.req.param('id'), c.var.account.player.id, 'screens.manage');
    return c.json<PresetsAnswer>({ presets });
  });

  http.post(PRESETS, member, async (c) => {
    const { name, ...look } = await readBody(c, NewPreset);
    // The body has been read before this, and nothing awaits from here to the push. Two requests
    // at once therefore can't both pass the limit check with one place left.
    const shop = shopFor(c.req.param('id'), c.var.account.player.id, 'screens.manage');
    const preset: PresetRecord = { id: randomUUID(), name: readScreenName(name), ...look };
    if (shop.presets.length >= DISPLAY_PRESETS_MAX) throw new Refusal(409, 'limit_reached');
    shop.presets.push(preset);
    return c.json<PresetRecord>(preset, 201);
  });

  http.patch(`${PRESETS}/:preset`, member, async (c) => {
    // Just the name is taken from the body, so a saved design can't be changed through this route.
    const name = readScreenName(textOf((await bodyFields(c)).name));
    const shop = shopFor(c.req.param('id'), c.var.account.player.id, 'screens.manage');
    const preset = shop.presets.find(({ id }) => id === c.req.param('preset'));
    if (!preset) throw new Refusal(404, 'This preset no longer exists.');
    preset.name = name;
    return c.json<PresetRecord>(preset);
  });

  /** Time slots that use the preset fall back to the design that they were created with. */
  http.delete(`${PRESETS}/:preset`, member, (c) => {
    const shop = shopFor(c.req.param('id'), c.var.account.player.id, 'screens.manage');
    // An unknown id leaves the list as it was and still gives 204, unlike renaming, which answers
    // 404.
    shop.presets = shop.presets.filter(({ id }) => id !== c.req.param('preset'));
    return c.body(null, 204);
  });
}
