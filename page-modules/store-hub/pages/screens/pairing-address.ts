import { servicePage } from '#modules/store-hub/kit/asset-urls';

/** What is typed into a TV's browser to make it a screen of the shop. */
export function pairingAddress(): string {
  const address = servicePage('/tv');
  return address.startsWith('/') ? location.host + address : address.replace(/^https?:\/\//, '');
}
