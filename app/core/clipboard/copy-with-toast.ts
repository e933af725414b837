/*
 * Copies links, codes and addresses, and shows a toast that tells how it went. The exported copy
 * functions only prepare the text and choose the titles; `copyWithToast` does the rest and
 * resolves to whether it worked, so their callers needn't show a result themselves.
 */
import { copyToClipboard } from '#modules/kit/dom/copy-to-clipboard';
import { publicShareLink } from '#shared/chat/shares';
import { type RulesTarget, rulesSiteUrl } from '#shared/rules/rules-site';
import { SERVER_ORIGIN } from '../api/origin';
import { useToastStore } from '../toasts/toast-store';

export function toastCopyResult(ok: boolean, successTitle: string, failureTitle: string): void {
  useToastStore
    .getState()
    .push(
      ok
        ? { title: successTitle, tone: 'success', ttlMs: 2500 }
        : { title: failureTitle, tone: 'error', ttlMs: 4000 },
    );
}

async function copyWithToast(text: string, successTitle: string, failureTitle: string): Promise<boolean> {
  // An empty text counts as a failure and doesn't reach the clipboard, so what was copied before
  // stays there.
  const ok = text !== '' && (await copyToClipboard(text));
  toastCopyResult(ok, successTitle, failureTitle);
  return ok;
}

const copyLink = (link: string) => copyWithToast(link, 'Link copied', 'Could not copy the link');

/** Copies the public address of a House, player, shop or event. */
export function copyShareLink(kind: string, id: string): Promise<boolean> {
  return copyLink(publicShareLink(kind, id));
}

export function copyRulesLink(target: RulesTarget): Promise<boolean> {
  return copyLink(rulesSiteUrl(target));
}

/** Copies the address of a screen, given as its route ("#/rules"). The service redirects the address to the client. */
export function copyPlaceLink(route: string): Promise<boolean> {
  // Only the slash is added, so the route must bring its own `#`: "#/rules" gives the origin
  // followed by "/#/rules".
  return copyLink(`${SERVER_ORIGIN}/${route}`);
}

export function copyEmailAddress(address: string): Promise<boolean> {
  return copyWithToast(address, 'Address copied', 'Could not copy the address');
}

export function copyLobbyCode(code: string): Promise<boolean> {
  // Callers may pass the code in either case: "ab12" is copied as "AB12".
  return copyWithToast(code.toUpperCase(), 'Code copied', 'Could not copy the code');
}
