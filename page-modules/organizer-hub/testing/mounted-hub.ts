import { onTestFinished, vi } from 'vitest';
import { type Answer, fakeHost, settled } from '#modules/kit/frame/testing/fake-host';
import type { SectionMountOptions } from '#modules/organizer-hub/embedded-section';
import type { HubMountOptions } from '#modules/organizer-hub/hub-host';
import { organizerHub } from '#modules/organizer-hub/mount-hub';

type Answers = Readonly<Record<string, Answer>>;

/** Mounts the complete hub until the end of the test. Requires fake timers. */
export function mountedHub(answers: Answers, options: HubMountOptions = {}) {
  return inPage(answers, (root, api) => organizerHub.mount(root, { api, ...options }));
}

/** Mounts a single section of a shop: `mountedSection({ … }, { tab: 'shop', view: 'staff', shopId: 's1' })`. */
export function mountedSection(
  answers: Answers,
  section: SectionMountOptions['section'],
  options: Omit<SectionMountOptions, 'section'> = {},
) {
  return inPage(answers, (root, api) => organizerHub.mountSection(root, { api, ...options, section }));
}

/** Mounts any page module, with a host that answers from a table. */
export async function inPage<Handle extends { unmount(): void }>(
  answers: Answers,
  mount: (root: HTMLElement, api: HubMountOptions['api']) => Handle,
) {
  const root = document.body.appendChild(document.createElement('div'));
  const { api, requests, bodies } = fakeHost(answers);
  const handle = mount(root, api);
  onTestFinished(() => {
    handle.unmount();
    root.remove();
  });
  await vi.dynamicImportSettled();
  await settled();
  return {
    ...handle,
    root,
    requests,
    bodies,
    text: () => root.textContent?.replace(/\s+/g, ' ').trim() ?? '',
    /** Clicks the first button or link with this text. */
    async press(name: string) {
      const found = [...root.querySelectorAll<HTMLElement>('button, a')].find(
        (one) => one.textContent?.trim() === name,
      );
      if (!found) throw new Error(`There is no ${name}`);
      found.click();
      await settled();
    },
  };
}
