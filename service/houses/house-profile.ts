/*
 * Serves a single House to its viewers and lets its staff change settings, pictures and the invite
 * code, or disband it. Changing routes get the House through houseFor with the permission they
 * need, then write to the object directly. Answers that contain a House are built for the viewer
 * by houseRecord, so what is hidden is decided there and not here.
 */
import {
  HouseChanges,
  type HouseCodeAnswer,
  type HouseImageAnswer,
  type House as HouseRecord,
} from '#shared/api/houses';
import { isOneOf } from '#shared/lib/records';
import { sessions } from '../accounts/sessions';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { readBody } from '../core/request-body';
import { uploads } from '../core/uploads';
import { houseBook } from './house-book';
import { requireSound } from './house-form';
import { houseRecord } from './house-records';

/** A House's own page and its settings. */
export function houseProfile({ http, use }: Ground) {
  const { member } = use(sessions);
  const { existing, houseFor, disband, newCode } = use(houseBook);
  const { storeImage } = use(uploads);

  http.get('/api/groups/:id', member, (c) =>
    c.json<HouseRecord>(houseRecord(existing(c.req.param('id')), c.var.account.player)),
  );

  http.patch('/api/groups/:id', member, async (c) => {
    const { player } = c.var.account;
    const changes = await readBody(c, HouseChanges);
    const house = houseFor(c.req.param('id'), player, 'settings.edit');
    // Checked before anything is assigned, so refused changes leave the House untouched. Whatever
    // fields HouseChanges lets through are then copied onto the House.
    requireSound(changes);
    Object.assign(house, changes);
    return c.json<HouseRecord>(houseRecord(house, player));
  });

  http.delete('/api/groups/:id', member, (c) => {
    disband(houseFor(c.req.param('id'), c.var.account.player, 'house.disband'));
    return c.body(null, 204);
  });

  http.post('/api/groups/:id/upload', member, async (c) => {
    const { player } = c.var.account;
    const { kind, eventId } = c.req.query();
    const house = houseFor(c.req.param('id'), player, kind === 'event' ? 'events.image' : 'settings.edit');
    const event = house.events.find(({ id }) => id === eventId);
    // An event picture needs an event of this very House. Refusing here, before the upload is
    // read, means that no picture is stored without a place for it.
    if (kind === 'event' ? !event : !isOneOf(['image', 'banner'], kind)) {
      throw new Refusal(404, 'There is no place for this picture.');
    }
    const { file } = await c.req.parseBody();
    const url = await storeImage('houses', file);
    if (kind === 'banner') house.bannerUrl = url;
    else (event ?? house).imageUrl = url;
    return c.json<HouseImageAnswer>({ url }, 201);
  });

  http.post('/api/groups/:id/code/rotate', member, (c) => {
    const house = houseFor(c.req.param('id'), c.var.account.player, 'code.rotate');
    // The old code stops working at once, because joining compares with this field only. Members
    // and open invitations aren't affected.
    house.code = newCode();
    return c.json<HouseCodeAnswer>({ code: house.code });
  });
}
