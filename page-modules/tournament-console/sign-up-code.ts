/*
 * Shows the join code of a tournament with a QR picture of its sign-up link. `loadShareQr` asks
 * the host for the picture and puts it into the state kept for the desk, while `signUpCode` just
 * reads that state. Until a load has succeeded, the code is drawn without a picture.
 */
import { broughtBy } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import { QrCodeAnswer } from '#shared/api/qr-codes';
import { html, type Markup } from '#shared/lib/markup';
import { consoleShortLink } from './console-links';
import type { Desk } from './desk/desk';
import './sign-up-code.css';

const codes = kept(() => ({ qr: '', isLoading: false }));

export function signUpLink({ console, tournament }: Desk): string {
  return consoleShortLink(console.host, 'r', tournament.joinCode);
}

/** Loads the QR code of the sign-up link. After a failure, the next call tries again. */
export async function loadShareQr(desk: Desk): Promise<void> {
  const code = codes(desk);
  // Nothing is requested without a join code, once there is a picture, or while another call is
  // waiting.
  if (!desk.tournament.joinCode || code.qr || code.isLoading) return;
  code.isLoading = true;
  const path = `/tournament/qrcode?data=${encodeURIComponent(signUpLink(desk))}`;
  const answer = await desk.frame.ask(desk.console.host.api('GET', path));
  const qr = (answer && broughtBy(answer, QrCodeAnswer)?.qr) ?? '';
  // Anything but a PNG data URL becomes empty text, which also lets the next call ask again.
  code.qr = qr.startsWith('data:image/png;base64,') ? qr : '';
  code.isLoading = false;
}

/** The QR code and the join code of the tournament. */
export function signUpCode(desk: Desk): Markup {
  const { qr } = codes(desk);
  const { joinCode } = desk.tournament;
  return html`
    <div class="qlmr-tn-code">
      <div class="qlmr-tn-code__picture">
        ${qr && html`<img src="${qr}" alt="QR code of the sign-up">`}
      </div>
      <p>
        <span class="qlmr-tn-code__caption">Room code</span>
        <strong class="qlmr-tn-code__text">${joinCode.toUpperCase() || '——————'}</strong>
      </p>
    </div>`;
}
