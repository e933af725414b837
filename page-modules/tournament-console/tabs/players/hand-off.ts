/*
 * Creates a link to a player's seat and shows it in a panel with a QR code. Starting stores a new
 * `HandOff` for the desk and passes it to `createLink`, which fills in that same object while
 * `draw` shows a loading note. One request creates the link and a second turns it into an image,
 * so a successful panel leaves its loading state only after both. Closing clears the state and
 * moves the focus to the player's menu button.
 */
import { broughtBy } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import { pageEvents } from '#modules/kit/frame/page-events';
import { button } from '#modules/kit/pieces/button';
import { loading, message } from '#modules/kit/pieces/notices';
import { panel } from '#modules/kit/pieces/panel';
import { consoleAbsoluteUrl } from '#modules/tournament-console/console-links';
import { copyEvents, seatLinkRow } from '#modules/tournament-console/copy-row';
import type { Desk } from '#modules/tournament-console/desk/desk';
import type { Section } from '#modules/tournament-console/desk/sections';
import { nameOfPlayer } from '#modules/tournament-console/players';
import { QrCodeAnswer } from '#shared/api/qr-codes';
import { errorText } from '#shared/api/refusal';
import { HandOffAnswer } from '#shared/api/tournament-calls';
import { html, type Markup } from '#shared/lib/markup';
import { leadOn } from './player-form';
import { playerPath } from './row-changes';
import { menuButtonOf } from './row-menu';

/** The dialog with the link and QR code by which a player takes over their seat on their phone. */
interface HandOff {
  playerId: string;
  isLoading: boolean;
  /**
   * Set if the answer brought no seat link; `drawLink` then shows this text alone.
   */
  error: string | null;
  link: string;
  /**
   * Stays empty if no code could be made, in which case the link is shown without an image.
   */
  qr: string;
}

const desks = kept((): { handOff: HandOff | null } => ({ handOff: null }));

/** `handOff` is a new object each time the dialog opens, so a late answer for an earlier one is ignored. */
async function createLink(desk: Desk, handOff: HandOff): Promise<void> {
  const { host } = desk.console;
  const answer = await desk.frame.ask(desk.api('POST', `${playerPath(handOff.playerId)}/hand-off`, {}));
  // Comparing the objects rather than the player ids also covers a dialog that was closed and
  // reopened for the same player.
  if (!answer || desks(desk).handOff !== handOff) return;
  const seat = broughtBy(answer, HandOffAnswer);
  if (seat?.seatLink) {
    // The link is made absolute before it is encoded, since a phone that scans it has no page to
    // resolve a relative one against.
    handOff.link = consoleAbsoluteUrl(host, seat.seatLink);
    const code = await desk.frame.ask(host.api('POST', '/tournament/qrcode', { data: handOff.link }));
    // A failed code doesn't set `error`, because the link can be used without it.
    handOff.qr = (code && broughtBy(code, QrCodeAnswer)?.qr) || '';
  } else {
    handOff.error = errorText(answer.data, 'Could not create a seat link.');
  }
  // The second request needs no check like the one above: a replaced `handOff` is no longer drawn,
  // so changing it has no visible effect.
  handOff.isLoading = false;
}

const on = pageEvents<Desk>()({
  actions: {
    'player-handoff-start'({ id }: { id: string }, desk) {
      const handOff = { playerId: id, isLoading: true, error: null, link: '', qr: '' };
      desks(desk).handOff = handOff;
      void createLink(desk, handOff);
    },
    'handoff-close'({ id }: { id: string }, desk) {
      // Comes before `leadOn`, which redraws, so that the panel is gone when the focus moves.
      desks(desk).handOff = null;
      leadOn(desk, menuButtonOf(id));
    },
  },
});

export const handOffEvents = on;

export const handOffPanel: Section = {
  on: [on, copyEvents],
  draw(desk) {
    const { handOff } = desks(desk);
    if (!handOff) return null;
    const { playerId: id } = handOff;
    return panel(
      {
        title: `Hand to phone -- ${nameOfPlayer(desk.tournament, id)}`,
        key: `hand-off ${id}`,
        padding: 'sm',
        actions: button('Close', {
          size: 'sm',
          look: 'ghost',
          on: html` autofocus${on.action('handoff-close', { id })}`,
        }),
      },
      handOff.isLoading ? loading('Generating link…') : drawLink(handOff),
    );
  },
};

function drawLink({ error, link, qr }: HandOff): Markup | null {
  if (error) return message({ tone: 'error', text: error });
  // The image is drawn only for a PNG in a base64 data URL. Other values, including an empty one,
  // leave just the link row.
  return html`
    <div class="qlmr-tn-seat-link">
      ${
        qr.startsWith('data:image/png;base64,') &&
        html`<img src="${qr}" width="160" height="160" alt="QR code">`
      }
      ${seatLinkRow(link)}
    </div>`;
}
