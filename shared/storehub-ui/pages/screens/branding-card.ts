/*
 * Draws the branding card with the shop's logo and banner, and uploads new ones. The visible
 * button clicks a hidden file input, whose change starts `upload`; that checks the file, sends it
 * and refreshes the shop, so the card is drawn with the new address. Both pictures share one place
 * for progress and outcome, so only one upload runs from the card at a time.
 */
import { SCREEN_MEDIA_MIMES } from '#shared/displays/screen-limits';
import { attributes, html, type Markup } from '#shared/lib/markup';
import { isOneOf } from '#shared/lib/records';
import type { HubVisit } from '#shared/storehub-ui/hub-page';
import { safeImageUrl } from '#shared/storehub-ui/kit/asset-urls';
import { btn, card } from '#shared/storehub-ui/kit/pieces';
import { can } from '#shared/storehub-ui/kit/rights';
import { changeHandler, isBusy, outcome } from '#shared/ui/page-module/changes';
import { kept } from '#shared/ui/page-module/kept';
import { type Entered, pageEvents } from '#shared/ui/page-module/page-events';
import { shopPath, showAnew } from './screen-list';

/**
 * 5,242,880 bytes. A file of exactly this size still passes, since only larger ones are refused.
 */
const MAX_BYTES = 5 * 1024 * 1024;
/**
 * The busy state and the outcome are looked up by this name, for both pictures together.
 */
const PLACE = 'branding';

/**
 * The keys are also sent as `kind` with the upload and used in the ids of the file inputs.
 */
const PICTURES = {
  logo: { label: 'Logo', use: 'Shown next to your shop name on every screen.' },
  banner: { label: 'Banner', use: 'A wide image behind the header of every screen.' },
} as const;
type Picture = keyof typeof PICTURES;

/**
 * Which picture was sent last. `PLACE` is shared, so the busy state alone can't tell which button
 * should say "Uploading…".
 */
const sent = kept((_: HubVisit) => ({ picture: null as Picture | null }));

const fieldId = (picture: Picture) => `screens-${picture}`;

const upload = changeHandler<{ picture: Picture; file: File }, HubVisit>({
  place: PLACE,
  send({ picture, file }, visit) {
    // A returned text takes the place of a request, so an unsuitable file is never sent.
    if (!isOneOf(SCREEN_MEDIA_MIMES, file.type)) return 'Only PNG, JPG, WebP or GIF images can be uploaded.';
    if (file.size > MAX_BYTES) return 'That image is over 5 MB.';
    // Noted after the checks and before the upload begins, so that the right button changes its
    // label.
    sent(visit).picture = picture;
    return visit.upload(shopPath(visit, `upload?kind=${picture}`), file);
  },
  failure: ({ status }) =>
    status === 403
      ? 'You do not have permission to change the shop images.'
      : 'That upload did not work. Try a different image.',
  reloads: false,
  async done(_, visit, { picture }) {
    showAnew(visit);
    // Fetches the shop's record again, from which the card takes the addresses of its pictures.
    await visit.refreshShop();
    return `${PICTURES[picture].label} updated.`;
  },
});

/**
 * `brand-pick` finds the input by the id that `fieldId` gives it, so `drawPicker` must use the
 * same function.
 */
export const brandingEvents = pageEvents<HubVisit>()({
  actions: {
    'brand-pick': ({ picture }: { picture: Picture }, { frame }) =>
      frame.root.querySelector<HTMLElement>(`#${fieldId(picture)}`)?.click(),
  },
  changes: {
    async brandfile({ picture, files: [file] }: Entered & { picture: Picture }, visit, control) {
      // Otherwise the same file couldn't be chosen again.
      if (control instanceof HTMLInputElement) control.value = '';
      // The file was taken from the entry before the input was emptied. If none was chosen,
      // nothing is sent.
      if (file) await upload({ picture, file }, visit);
    },
  },
});

/** The pictures of the shop that stand on each of its screens. */
export function brandingCard(visit: HubVisit): Markup {
  const { logoUrl, bannerUrl } = visit.shop;
  return card(
    html`
      <div class="qlmr-sh-brands">
        ${drawPicture(visit, 'logo', logoUrl)}
        ${drawPicture(visit, 'banner', bannerUrl)}
      </div>
      ${outcome(visit, PLACE)}`,
    { title: 'Branding', sub: 'PNG, JPG, WebP or GIF up to 5 MB.', key: 'brand' },
  );
}

function drawPicture(visit: HubVisit, picture: Picture, url: string | null): Markup {
  const { label, use } = PICTURES[picture];
  // Without a usable address only "None yet" is drawn. The address is also the key of the image,
  // so a new picture counts as a new element.
  const address = safeImageUrl(url);
  return html`
    <section class="qlmr-sh-brand">
      <div class="qlmr-sh-brand__picture qlmr-sh-brand__picture--${picture}">
        <span class="qlmr-sh-mut">None yet</span>
        ${address && html`<img src="${address}" alt="${label}" data-key="${address}" data-may-fail>`}
      </div>
      <div class="qlmr-sh-brand__text">
        <h3>${label}</h3>
        <p class="qlmr-sh-mut">${use}</p>
        ${can(visit.viewerCan, 'shop.media') ? drawPicker(visit, picture, url) : html`<p class="qlmr-sh-mut">You need the media permission to change this.</p>`}
      </div>
    </section>`;
}

function drawPicker(visit: HubVisit, picture: Picture, url: string | null): Markup {
  // True during an upload of either picture, which disables both buttons; only the one being sent
  // changes its text.
  const isUploading = isBusy(visit, PLACE);
  const label = `${url ? 'Replace' : 'Upload'} ${PICTURES[picture].label}`;
  return html`
    <input type="file" hidden${attributes({ id: fieldId(picture), accept: SCREEN_MEDIA_MIMES.join() })}${brandingEvents.change('brandfile', { picture })}>
    ${btn(isUploading && sent(visit).picture === picture ? 'Uploading…' : label, {
      data: { accent: 'cyan' },
      small: true,
      icon: 'upload',
      disabled: isUploading,
      on: brandingEvents.action('brand-pick', { picture }),
    })}`;
}
