import type { UnknownRecord } from '#shared/lib/records';

/** Limits of paid entry, in cents. Page modules find them on the `QLMR` namespace as `billing`. */
export const billingModule = {
  /** The service's fee for each paid seat. */
  platformFeeCentsPerSeat: 50,
  entryFeeMinCents: 500,
  entryFeeMaxCents: 50_000,
  currency: 'usd',
} as const;

/** Keeps the host's own record if there is one, even an incomplete one. */
export function installBillingConstants(namespace: UnknownRecord): void {
  namespace.billing ??= { ...billingModule };
}
