/*
 * Shows the sign-up code and link for players and the link and code for a TV. The sign-up part,
 * its QR code and the copying come from shared modules; the QR code is fetched through `load`,
 * apart from drawing. The section names no needed rights, so it also shows for viewers who can't
 * manage staff.
 */
import { panel } from '#modules/kit/pieces/panel';
import { consoleShortLink } from '#modules/tournament-console/console-links';
import { copyEvents, copyRow } from '#modules/tournament-console/copy-row';
import type { Desk } from '#modules/tournament-console/desk/desk';
import type { Section } from '#modules/tournament-console/desk/sections';
import { loadShareQr, signUpCode, signUpLink } from '#modules/tournament-console/sign-up-code';
import { html, type Markup } from '#shared/lib/markup';
import './share.css';

/** Links for players to sign up and for TVs to show the tournament. */
export const waysIn: Section = {
  draw: (desk) => html`
    <div class="qlmr-tn-ways" data-key="ways-in">
      ${panel(
        { title: 'Players sign up here', className: 'qlmr-tn-section', key: 'sign-up' },
        html`${signUpCode(desk)}${copyRow('sign-up-link', 'Sign-up link', signUpLink(desk))}`,
      )}
      ${panel({ title: 'Put this on your TV', className: 'qlmr-tn-section', key: 'tv' }, drawTv(desk))}
    </div>`,
  on: copyEvents,
  load: loadShareQr,
};

/**
 * The TV link is built from the join code, not from the four-digit code, which is typed on the TV
 * afterwards. Without a `viewCode` its paragraph is left out.
 */
function drawTv(desk: Desk): Markup {
  const { viewCode, joinCode } = desk.tournament;
  return html`
    ${copyRow('tv-link', 'TV link', consoleShortLink(desk.console.host, 'v', joinCode))}
    ${
      viewCode &&
      html`
        <p>
          <span class="qlmr-tn-code__caption">TV code (4 digits)</span>
          <strong class="qlmr-tn-code__text">${viewCode}</strong>
        </p>`
    }
    <p class="qlmr-tn-hint">Open the link on the TV, then type the code.</p>`;
}
