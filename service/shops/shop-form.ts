import type { UnknownRecord } from '#shared/lib/records';
import { validateShopForm } from '#shared/shops/shop-form';
import { Refusal } from '../core/refusal';

/** Refuses an invalid shop form with the errors of all fields, and the first of them as the message. */
export function requireSoundForm(form: UnknownRecord): void {
  const { ok, errors } = validateShopForm(form);
  if (!ok) throw new Refusal(400, Object.values(errors)[0] ?? '', undefined, errors);
}
