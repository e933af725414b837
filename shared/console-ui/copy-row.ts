/*
 * Draws a read-only link with a copy button that confirms for a moment that it worked. The action
 * notes the copied link on the desk, copyRow compares its own link with that note, and a timer
 * clears it again.
 */
import { type Desk, kept } from '#shared/console-ui/desk/desk';
import { html, type Markup } from '#shared/lib/markup';
import { copyToClipboard } from '#shared/ui/dom/copy-to-clipboard';
import { button } from '#shared/ui/kit/button';
import { field } from '#shared/ui/kit/fields';
import { pageEvents } from '#shared/ui/page-module/page-events';

const SHOWN_MS = 2000;

/**
 * One text for the whole desk, so copying a second link takes the confirmation away from the
 * first.
 */
const copied = kept(() => ({ text: '' }));

const on = pageEvents<Desk>()({
  actions: {
    async 'share-copy'({ value }: { value: string }, desk) {
      // If copying fails, the button keeps saying "Copy".
      if (!(await copyToClipboard(value))) return;
      copied(desk).text = value;
      const forget = () => {
        copied(desk).text = '';
        desk.frame.redraw();
      };
      desk.frame.whenQuiet('copied', forget, SHOWN_MS);
    },
  },
});

/**
 * A section that draws a copyRow has to list these events in its `on`, or the button has no
 * handler.
 */
export const copyEvents = on;

/** A link to be handed on. */
export function copyRow(desk: Desk, name: string, label: string, link: string, more?: Markup): Markup {
  const isCopied = copied(desk).text === link;
  return field(
    { name, label },
    (own) => html`
      <div class="qlmr-tn-copy">
        <input readonly value="${link}"${own}>
        ${button(isCopied ? 'Copied' : 'Copy', {
          icon: isCopied ? 'check' : 'copy',
          on: on.action('share-copy', { value: link }),
        })}
        ${more}
      </div>`,
  );
}
