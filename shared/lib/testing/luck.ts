import fc from 'fast-check';

const { QUILLMOOR_LUCK = '1' } =
  (globalThis as { process?: { env: Record<string, string | undefined> } }).process?.env ?? {};

// A fixed seed, so that a random failure isn't blamed on an unrelated change.
fc.configureGlobal({ seed: Number(QUILLMOOR_LUCK) });

export { fc };
