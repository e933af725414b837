/*
 * Draws the panel with a house's invite code and handles its buttons for copying and rotating the
 * code. Panel and handlers both read the code from desk.house, and a successful rotation puts a
 * new house object there, from which the panel is next drawn. The handlers are exported apart from
 * the drawing function, so a tab that draws the panel must also list inviteCodeEvents among its
 * own events.
 */
import { HouseCodeAnswer } from '#shared/api/houses';
import {
  HOUSE,
  type HouseDesk,
  houseAllows,
  houseChange,
  housePath,
  isChanging,
  sure,
} from '#shared/house-ui/house-desk';
import { needsInviteCode } from '#shared/houses/join-action';
import { html, type Markup } from '#shared/lib/markup';
import { copyToClipboard } from '#shared/ui/dom/copy-to-clipboard';
import { button, buttonRow } from '#shared/ui/kit/button';
import { panel } from '#shared/ui/kit/panel';
import { say } from '#shared/ui/page-module/changes';
import { broughtBy } from '#shared/ui/page-module/host-api';
import { pageEvents } from '#shared/ui/page-module/page-events';

const on = pageEvents<HouseDesk>()({
  actions: {
    async 'copy-code'(_, desk) {
      const isCopied = await copyToClipboard(desk.house.code ?? '');
      say(
        desk,
        HOUSE,
        isCopied
          ? { tone: 'neutral', text: 'Invite code copied.' }
          : { tone: 'error', text: 'Could not copy. Select the code and copy it by hand.' },
      );
    },

    'rotate-code': houseChange({
      ask: () => sure('Rotate the invite code? The old code stops working immediately.', 'Rotate'),
      send: (_, desk) => desk.host.api('POST', housePath(desk, 'code', 'rotate'), {}),
      failure: 'Could not rotate the code',
      // The old house is spread first, so the fields brought by the answer win and all others stay
      // as they were.
      done(answer, desk) {
        // Also when the house itself didn't come anew: the old one lets nobody in any more.
        desk.house = { ...desk.house, ...broughtBy(answer, HouseCodeAnswer) };
        return 'Invite code rotated.';
      },
    }),
  },
});

export const inviteCodeEvents = on;

/** The code by which players join, for those who may see it. */
export function inviteCode(desk: HouseDesk): Markup | false {
  const { code } = desk.house;
  // Without the right code.view the result is false, which callers put straight into their
  // templates. Rotating needs a right of its own: with code.view alone, a viewer sees the code and
  // the copy button but nothing to change it with.
  return (
    houseAllows(desk, 'code.view') &&
    panel(
      { title: 'Invite code', key: 'code' },
      html`
        <div class="qlmr-oh-stack">
          ${
            code
              ? html`<code class="qlmr-oh-housecode" data-role="house-code">${code}</code>`
              : html`<p>This House has no invite code (it is public and open to join).</p>`
          }
          ${code && !needsInviteCode(desk.house) && html`<p class="qlmr-oh-note">Nobody needs it now. Players are asked for it once the House is private or takes members by invite code only.</p>`}
          ${buttonRow(
            code && button('Copy code', { icon: 'copy', on: on.action('copy-code') }),
            houseAllows(desk, 'code.rotate') &&
              button(code ? 'Rotate code' : 'Create code', {
                accent: 'orange',
                disabled: isChanging(desk),
                on: on.action('rotate-code'),
              }),
          )}
        </div>`,
    )
  );
}
