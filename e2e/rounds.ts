/** How often a test repeats what goes wrong only at some moments. `QUILLMOOR_ROUNDS=50` looks for rare ones. */
export const ROUNDS = Number(process.env.QUILLMOOR_ROUNDS ?? 3);
