/*
 * Provides the sign-up link, and the block with its QR picture and the room code. The picture is
 * fetched once into state kept for the desk, and drawing only reads that state, with a placeholder
 * until the picture is there.
 */
import { QrCodeAnswer } from '#shared/api/qr-codes';
import { consoleShortLink } from '#shared/console-ui/console-links';
import { type Desk, kept } from '#shared/console-ui/desk/desk';
import { html, type Markup } from '#shared/lib/markup';
import { broughtBy } from '#shared/ui/page-module/host-api';
import './share.css';

const codes = kept(() => ({ qr: '', isLoading: false }));

/** Where players sign up. */
export function signUpLink({ console, tournament }: Desk): string {
  return consoleShortLink(console.host, 'r', tournament.joinCode);
}

/** Does nothing once the picture is there. */
export async function loadSignUpCode(desk: Desk): Promise<void> {
  const code = codes(desk);
  // The loading flag is set before the first wait, so a second call during the request returns
  // here and does not ask again.
  if (desk.tournament.joinCode === '' || code.qr || code.isLoading) return;
  code.isLoading = true;
  const path = `/tournament/qrcode?data=${encodeURIComponent(signUpLink(desk))}`;
  const answer = await desk.frame.ask(desk.console.host.api('GET', path));
  const qr = answer && broughtBy(answer, QrCodeAnswer)?.qr;
  // Only a PNG data URL is accepted as the source of the image. With any other answer the
  // placeholder stays, and since the flag is lowered in the same step, a later call can try again.
  Object.assign(code, { qr: qr?.startsWith('data:image/png;base64,') ? qr : '', isLoading: false });
}

/** What players scan or type to sign up. */
export function signUpCode(desk: Desk): Markup {
  const { qr } = codes(desk);
  return html`
    <div class="qlmr-tn-signup">
      ${
        qr
          ? html`<img class="qlmr-tn-signup__qr" src="${qr}" alt="QR code of the sign-up link">`
          : html`<span class="qlmr-tn-signup__qr" data-qr="none"></span>`
      }
      <p class="qlmr-tn-code">
        <span>Room code</span> <strong>${desk.tournament.joinCode.toUpperCase() || '——————'}</strong>
      </p>
    </div>`;
}
