/*
 * Draws a read-only field holding a link, next to a button that copies it. The button carries the
 * link as its action data, so the handler copies that value and doesn't read the input. A page
 * that shows one of these rows has to register `copyEvents` too, because the handlers are there
 * and not in the markup.
 */
import { copyToClipboard } from '#modules/kit/dom/copy-to-clipboard';
import { pageEvents } from '#modules/kit/frame/page-events';
import { button } from '#modules/kit/pieces/button';
import { field } from '#modules/kit/pieces/fields';
import type { Desk } from '#modules/tournament-console/desk/desk';
import { html, type Markup } from '#shared/lib/markup';

/**
 * Both actions copy their data and differ only in its key, `value` or `link`, which must match
 * what the rows below pass.
 */
const on = pageEvents<Desk>()({
  actions: {
    'share-copy': ({ value }: { value: string }) => void copyToClipboard(value),
    'handoff-copy': ({ link }: { link: string }) => void copyToClipboard(link),
  },
});

export const copyEvents = on;

/** A read-only field with a link and a button to copy it. */
export function copyRow(name: string, label: string, link: string, more?: Markup): Markup {
  return drawRow(name, label, link, html`${copyButton(on.action('share-copy', { value: link }))}${more}`);
}

/** The link with which a player takes over their seat on their own phone. */
export function seatLinkRow(link: string): Markup {
  return drawRow('seat-link', 'Link to the seat', link, copyButton(on.action('handoff-copy', { link })));
}

const copyButton = (action: Markup) => button('Copy', { icon: 'copy', on: action });

function drawRow(name: string, label: string, link: string, buttons: Markup): Markup {
  return field(
    { name, label },
    (own) => html`
      <div class="qlmr-tn-copy">
        <input readonly value="${link}"${own}>
        ${buttons}
      </div>`,
  );
}
