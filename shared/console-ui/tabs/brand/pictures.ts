/*
 * Uploads and removes the banner, icon and sponsor pictures of a tournament, each in a request of
 * its own. A button of the kit clicks a hidden file field, whose change event then sends the
 * chosen file under its kind. The two find each other by the id from fileFieldOf, so the field
 * must stand in the same frame as the button, or the click does nothing.
 */
import { consoleMediaUrl, tournamentPath } from '#shared/console-ui/console-links';
import { change, isBusy } from '#shared/console-ui/desk/change';
import type { Desk } from '#shared/console-ui/desk/desk';
import { attributes, html, type Markup } from '#shared/lib/markup';
import { button } from '#shared/ui/kit/button';
import { type Entered, pageEvents } from '#shared/ui/page-module/page-events';
import { BRAND } from './brand-settings';

type Kind = 'banner' | 'icon' | 'sponsor';

const TYPES = 'image/png,image/jpeg,image/webp,image/gif';

/**
 * A place for each kind means that uploading a banner disables the banner's button and leaves the
 * icon's usable.
 */
const placeOfUpload = ({ kind }: { kind: Kind }) => `upload ${kind}`;

const upload = change<{ kind: Kind; file: File }>({
  place: placeOfUpload,
  saidIn: BRAND,
  // The host's upload is called directly and not through desk.api, so the path has to name the
  // tournament itself.
  send: ({ kind, file }, desk) =>
    desk.console.host.upload(`${tournamentPath(desk.tournament.id)}/branding/${kind}`, file),
  failure: 'Could not upload that image.',
});

const on = pageEvents<Desk>()({
  actions: {
    'brand-file-trigger': ({ kind }: { kind: Kind }, { frame }) =>
      frame.root.querySelector<HTMLElement>(`#${fileFieldOf(kind)}`)?.click(),
    'brand-remove': change<{ kind: Kind; url: string }>({
      // The url tells several sponsors apart, so that the removal of one isn't taken for that of
      // another.
      place: ({ kind, url }) => `remove ${kind} ${url}`,
      saidIn: BRAND,
      send({ kind, url }, desk) {
        // There is one of the others, but several sponsors.
        const which = kind === 'sponsor' ? `?url=${encodeURIComponent(url)}` : '';
        // The url is encoded because it travels inside a query: 'a&b' becomes '?url=a%26b', while
        // a banner is removed by '/branding/banner' alone.
        return desk.api('DELETE', `/branding/${kind}${which}`);
      },
      failure: 'Could not remove that image.',
    }),
  },
  changes: {
    'brand-file-change'({ kind, files: [file] }: Entered & { kind: Kind }, desk, control) {
      // Otherwise the same file couldn't be chosen again.
      if (control instanceof HTMLInputElement) control.value = '';
      // The file was taken from the event before the field was emptied, so it is still at hand.
      // Without a chosen file nothing is sent.
      return file && upload({ kind, file }, desk);
    },
  },
});

export const pictureEvents = on;

const fileFieldOf = (kind: Kind) => `tn-brand-file-${kind}`;

/** The browser's own buttons for files look like no others, so that one of the kit's stands in for them. */
export function fileField(kind: Kind): Markup {
  const field = { id: fileFieldOf(kind), accept: TYPES };
  return html`<input type="file" hidden${attributes(field)}${on.change('brand-file-change', { kind })}>`;
}

export function uploadButton(desk: Desk, kind: Kind, label: string): Markup {
  const isUploading = isBusy(desk, placeOfUpload({ kind }));
  return button(isUploading ? 'Uploading…' : label, {
    size: 'sm',
    disabled: isUploading,
    on: on.action('brand-file-trigger', { kind }),
  });
}

/** A picture of the tournament, with what can be done about it. */
export function pictureTile(desk: Desk, kind: Kind, label: string, url: string | null): Markup {
  // The address serves only to show the picture; its removal needs the url as the tournament has
  // it.
  const address = consoleMediaUrl(desk.console.host, url);
  return html`
    <div class="qlmr-tn-asset" data-key="${kind} ${url}">
      <strong>${label}</strong>
      <div class="qlmr-tn-asset__picture">${address && html`<img src="${address}" alt="" data-may-fail>`}</div>
      <div class="qlmr-tn-tools">
        ${kind !== 'sponsor' && uploadButton(desk, kind, 'Change')}
        ${url && button('Remove', { size: 'sm', look: 'ghost', on: on.action('brand-remove', { kind, url }) })}
      </div>
    </div>`;
}
