import { confirmIn } from '#modules/kit/frame/questions';
import { tellUnsaved } from '#modules/kit/frame/unsaved';
import { type ConfirmOptions, confirmDialog } from '#modules/kit/pieces/confirm-dialog';
import { recordOf } from '#shared/lib/records';
import { embeddedSection, type SectionMountOptions } from './embedded-section';
import type { Visit } from './hub';
import { type HubKind, type HubState, hubController } from './hub-controller';
import { type HubMountOptions, hubHost, hubOrigin } from './hub-host';
import { wholeHub } from './whole-hub';
import './hub.css';

/** Only one complete hub can be open. Embedded sections are independent of it. */
let whole: HubState | null = null;

/** All hubs and sections in this page. They share the `assetOrigin` that one of them was given. */
const mounted = new Set<HubState>();
let assetOrigin = '';

function open<Given extends Visit>(
  root: HTMLElement,
  options: HubMountOptions,
  kind: HubKind<Given>,
): HubState {
  assetOrigin = hubOrigin(options.assetOrigin) || assetOrigin;
  const hub = hubController(
    root,
    hubHost(options, () => assetOrigin),
    kind,
  );
  mounted.add(hub);
  tellUnsaved(root, hub.unsaved);
  hub.frame.listeners.add(() => {
    mounted.delete(hub);
    if (mounted.size === 0) assetOrigin = '';
  });
  return hub;
}

/** Closes the previous hub and opens a new one. */
function mount(root: HTMLElement | null | undefined, options?: HubMountOptions | null) {
  if (!root) throw new Error('organizerHub.mount requires an element');
  unmount();
  const given = recordOf(options);
  const hub = open(root, given, wholeHub(recordOf(given.initial)));
  whole = hub;
  return {
    ...handleOf(hub),
    confirm: (message: unknown, asked: ConfirmOptions | null, onConfirm: () => void) =>
      confirmIn(hub.frame, message, asked, onConfirm),
  };
}

/** Opens a single section of a shop in a page of the host. */
function mountSection(root: HTMLElement | null | undefined, options: SectionMountOptions | null | undefined) {
  if (!root) throw new Error('organizerHub.mountSection requires an element');
  const kind = embeddedSection(options);
  return handleOf(open(root, recordOf(options), kind));
}

function handleOf({ frame, go, refresh }: HubState) {
  return { unmount: () => frame.close(), go, refresh };
}

/** Closes the complete hub, but no embedded sections. */
function unmount(): void {
  whole?.frame.close();
  whole = null;
}

export const organizerHub = { mount, mountSection, unmount, confirmDialog };

declare module '#modules/kit/frame/libraries' {
  interface Libraries {
    organizerHub: typeof organizerHub;
  }
}
