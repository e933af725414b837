import { servicePage } from '#modules/store-hub/kit/asset-urls';

/** The address to open in a TV's browser in order to pair it. Without the protocol, to keep it short to type. */
export function pairingAddress(): string {
  const address = servicePage('/tv');
  return address.startsWith('/') ? location.host + address : address.replace(/^https?:\/\//, '');
}
