/*
 * Merges the functions of two host libraries and hands them out once the listed names are
 * confirmed to be functions. Both exports merge again on each call, so a library that is installed
 * later is still noticed.
 */
import { library } from '#modules/kit/frame/libraries';
import type { evidenceCoreModule } from '#shared/evidence/page-module';
import type { organizerHubCoreModule } from '#shared/organizer/page-module';

const READING = [
  'unwrapPrivateKey',
  'openFrame',
  'parseContainer',
  'matchFrames',
  'decodeFramePlaintext',
  'isJpeg',
  'sha256Hex',
] as const satisfies (keyof typeof evidenceCoreModule)[];
const SHOWING = ['evidenceTimeline', 'evidenceBadge', 'evidenceFrameRejection'] as const;

type Tools = typeof evidenceCoreModule & Pick<typeof organizerHubCoreModule, (typeof SHOWING)[number]>;

function installed(): Partial<Tools> {
  return { ...library('organizerHubCore'), ...library('evidenceCore') };
}

/**
 * `Tools` promises the complete type of the evidence library, but just the names in `READING` and
 * `SHOWING` are checked, so a newly used function must be added there.
 */
function isWhole(tools: Partial<Tools>): tools is Tools {
  return [...READING, ...SHOWING].every((name) => typeof tools[name] === 'function');
}

/** Decryption needs `crypto.subtle`, which only exists in secure contexts, and the host's evidence library. */
export function evidenceSupported(): boolean {
  return 'subtle' in crypto && isWhole(installed());
}

/** The host's evidence library. */
export function evidenceTools(): Tools {
  const tools = installed();
  if (!isWhole(tools)) throw new Error('The host has not installed the evidence library');
  return tools;
}
