/** What the device keeps of a player. The screens that write it may not be loaded when the player leaves. */
const PLAYER_KEYS =
  /^(?:qlmr\.draft|qv-recent-matchups|vyr_knowledgeLevels|qv_tcg_(?:pins|recent_cards|recent_queries):.*)$/;

export function forgetPlayerValues(): void {
  try {
    for (const key of Object.keys(localStorage)) if (PLAYER_KEYS.test(key)) localStorage.removeItem(key);
  } catch {}
}
