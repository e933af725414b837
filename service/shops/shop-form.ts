import type { UnknownRecord } from '#shared/lib/records';
import { validateShopForm } from '#shared/shops/shop-form';
import { Refusal } from '../core/refusal';

/** Refuses what a shop can't say about itself, with all that is wrong and the first of it as the message. */
export function requireSoundForm(form: UnknownRecord): void {
  const { ok, errors } = validateShopForm(form);
  if (!ok) throw new Refusal(400, Object.values(errors)[0] ?? '', undefined, errors);
}
