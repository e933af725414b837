/*
 * Registers the routes that list, add and delete the scheduled slots of one screen. Each handler
 * first gets the screen from the shop book with the shop, player and screen ids, then works on its
 * `schedules` array in memory. A new slot is stored only after its times, its preset and the
 * number of slots have been checked.
 */
import { randomUUID } from 'node:crypto';
import { NewSlot, type SlotRecord, type SlotsAnswer } from '#shared/api/screens';
import { isValidScheduleSlot } from '#shared/displays/schedule-slot';
import { SCREEN_SCHEDULES_MAX } from '#shared/displays/screen-limits';
import { sessions } from '../../accounts/sessions';
import { clock } from '../../core/clock';
import type { Ground } from '../../core/family';
import { Refusal } from '../../core/refusal';
import { readBody } from '../../core/request-body';
import { shopBook } from '../shop-book';

/** Weekly time slots in which a screen uses another design. */
export function timeSlots({ http, use }: Ground) {
  const { now } = use(clock);
  const { member } = use(sessions);
  const { screenFor } = use(shopBook);
  const SLOTS = '/api/shops/:id/screens/:screen/schedules';

  http.get(SLOTS, member, (c) => {
    const { schedules } = screenFor(c.req.param('id'), c.var.account.player.id, c.req.param('screen'));
    return c.json<SlotsAnswer>({ schedules });
  });

  http.post(SLOTS, member, async (c) => {
    const given = await readBody(c, NewSlot);
    const screen = screenFor(c.req.param('id'), c.var.account.player.id, c.req.param('screen'));
    if (!isValidScheduleSlot(given)) throw new Refusal(400, 'Those times are not valid.');
    // A slot without a preset skips this check; a given preset has to belong to the same shop as
    // the screen.
    if (given.presetId && !screen.shop.presets.some(({ id }) => id === given.presetId)) {
      throw new Refusal(400, 'That preset no longer exists.');
    }
    if (screen.schedules.length >= SCREEN_SCHEDULES_MAX) throw new Refusal(409, 'limit_reached');
    // `given` is spread last, so a `presetId` from the request replaces the null, which otherwise
    // stands.
    const slot: SlotRecord = { id: randomUUID(), createdAt: now().toISOString(), presetId: null, ...given };
    screen.schedules.push(slot);
    return c.json<SlotRecord>(slot, 201);
  });

  http.delete(`${SLOTS}/:slot`, member, (c) => {
    const screen = screenFor(c.req.param('id'), c.var.account.player.id, c.req.param('screen'));
    // An unknown slot id removes nothing and still gets the 204, so a repeated delete does no
    // harm.
    screen.schedules = screen.schedules.filter(({ id }) => id !== c.req.param('slot'));
    return c.body(null, 204);
  });
}
