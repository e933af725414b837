/*
 * Mounts the hub with its admin tab open at a given section and adds helpers for reading results
 * and answering questions. The caller's faked answers and options are laid over a sample record
 * and default links.
 */
import { type Answer, settled } from '#modules/kit/frame/testing/fake-host';
import type { HubMountOptions } from '#modules/organizer-hub/hub-host';
import { mountedHub } from '#modules/organizer-hub/testing/mounted-hub';
import { sampleHub } from '#modules/organizer-hub/testing/sample-hub';

interface Visitor extends HubMountOptions {
  role?: 'admin' | 'moderator';
}

/** Mounts the console at a section. Requires fake timers. */
export async function mountedConsole(
  answers: Readonly<Record<string, Answer>>,
  view: string,
  { role = 'admin', ...options }: Visitor = {},
) {
  const record = sampleHub({ roles: { [role]: true }, admin: { pendingReports: 2 } });
  // Later entries win, and `links` is replaced as a whole: a test that passes only `shopSubmit`
  // loses both default links.
  const hub = await mountedHub(
    { 'GET /organizer/hub': record, ...answers },
    {
      initial: { tab: 'admin', view },
      surface: 'desktop',
      links: { playerProfile: (id) => `/profile/${id}`, shopPublic: (id) => `/local-shops/${id}` },
      ...options,
    },
  );
  return {
    ...hub,
    /** The shown result, or the error at a field. */
    said: () => hub.root.querySelector('.qlmr-field__error, .qlmr-form-message')?.textContent ?? null,
    /** Confirms the open question and returns its text. */
    async agree() {
      const dialog = hub.root.querySelector('[role="alertdialog"]');
      if (!dialog) throw new Error('No question is open');
      // Read before the click, since answering may remove the dialog.
      const question = dialog.querySelector('p')?.textContent;
      dialog.querySelector<HTMLElement>('[data-confirm="yes"]')?.click();
      await settled();
      return question;
    },
  };
}
