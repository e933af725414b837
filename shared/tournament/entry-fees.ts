import type { UnknownRecord } from '#shared/lib/records';

/** The limits of paid tournament entry, in cents, as page modules find them on the `QLMR` namespace, as `billing`. */
export const billingModule = {
  /** What the service keeps of each paid seat. */
  platformFeeCentsPerSeat: 50,
  entryFeeMinCents: 500,
  entryFeeMaxCents: 50_000,
  currency: 'usd',
} as const;

/** A host's own record stays as it is, even where it lacks something. */
export function installBillingConstants(namespace: UnknownRecord): void {
  namespace.billing ??= { ...billingModule };
}
