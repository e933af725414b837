/*
 * Draws the panel with the invite code and handles its copy and rotate buttons. Both the panel and
 * the copy handler read the code from `desk.house`, and a rotation writes the new one there, so
 * they stay in step. The handlers are exported apart from the panel, because the tabs that draw it
 * have to list them in their own `on`.
 */
import {
  HOUSE,
  type HouseDesk,
  houseAllows,
  houseChange,
  housePath,
  isChanging,
  sure,
} from '#modules/house-console/house-desk';
import { formBar, housePanel } from '#modules/house-console/house-pieces';
import { copyToClipboard } from '#modules/kit/dom/copy-to-clipboard';
import { say } from '#modules/kit/frame/changes';
import { broughtBy } from '#modules/kit/frame/host-api';
import { pageEvents } from '#modules/kit/frame/page-events';
import { button } from '#modules/kit/pieces/button';
import { HouseCodeAnswer } from '#shared/api/houses';
import { html, type Markup } from '#shared/lib/markup';

const on = pageEvents<HouseDesk>()({
  actions: {
    async 'h-code-copy'(_, desk) {
      // The code is read from the desk at the time of the press, not from the page. The result
      // tells whether the copy worked, and a failure asks the viewer to copy by hand.
      const isCopied = await copyToClipboard(desk.house.code ?? '');
      say(
        desk,
        HOUSE,
        isCopied
          ? { tone: 'neutral', text: 'Invite code copied.' }
          : { tone: 'error', text: 'Could not copy. Select the code and copy it by hand.' },
      );
    },

    'h-code-rotate': houseChange({
      ask: () => sure('Rotate the invite code? The old code stops working immediately.', 'Rotate'),
      send: (_, desk) => desk.host.api('POST', housePath(desk, 'code', 'rotate'), {}),
      failure: 'Could not rotate the code',
      reloads: false,
      // As `reloads` is false, this step has to bring the new code to the desk. The fields of the
      // answer are laid over a copy of the house, and the rest of the house is kept.
      done(answer, desk) {
        const told = broughtBy(answer, HouseCodeAnswer);
        // If the answer has no new code, reload it: the old one no longer works.
        if (told?.code) desk.house = { ...desk.house, ...told };
        else void desk.refresh();
        // The refresh above is not awaited, so the message can appear before the new code does.
        return 'Invite code rotated.';
      },
    }),
  },
});

export const inviteCodeEvents = on;

/** The invite code, for viewers who may see it. */
export function inviteCode(desk: HouseDesk): Markup | false {
  const { code } = desk.house;
  // Without `code.view` the result is false instead of a panel. Rotation has its own permission,
  // so a viewer may see the code and have no button to rotate it. A house without a code gets
  // "Create code", which sends the same request as a rotation.
  return (
    houseAllows(desk, 'code.view') &&
    housePanel(
      { title: 'Invite code', key: 'code' },
      html`
        <div class="qlmr-oh-stack">
          ${
            code
              ? html`<code class="qlmr-oh-house__code" data-role="house-code">${code}</code>`
              : html`<p>This House has no invite code (it is public and open to join).</p>`
          }
          ${formBar(
            code && button('Copy code', { accent: 'cyan', icon: 'copy', on: on.action('h-code-copy') }),
            houseAllows(desk, 'code.rotate') &&
              button(code ? 'Rotate code' : 'Create code', {
                accent: 'orange',
                disabled: isChanging(desk),
                on: on.action('h-code-rotate'),
              }),
          )}
        </div>`,
    )
  );
}
