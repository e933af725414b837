/** Number of repetitions in tests of faults that depend on timing. Use `QUILLMOOR_ROUNDS=50` to find rare ones. */
export const ROUNDS = Number(process.env.QUILLMOOR_ROUNDS ?? 3);
