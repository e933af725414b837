import fc from 'fast-check';

const { QUILLMOOR_LUCK = '1' } =
  (globalThis as { process?: { env: Record<string, string | undefined> } }).process?.env ?? {};

// The same in every run, so that nobody's change fails by what another's would have.
fc.configureGlobal({ seed: Number(QUILLMOOR_LUCK) });

export { fc };
