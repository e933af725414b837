/** Keeps the long lists below readable as one text each. */
function slugs(text: string): readonly string[] {
  // Trimming comes first because the texts below start and end with a line break, which would
  // otherwise yield an empty slug at both ends: "\n  chi coal\n" would split into "", "chi",
  // "coal" and "". A run of spaces and line breaks counts as one separator, so the lists can be
  // wrapped and indented freely, but a slug can't contain a space. Order and duplicates are kept.
  // An empty text gives one empty slug rather than an empty list.
  return text.trim().split(/\s+/);
}

/**
 * These are our own slugs. `RULES_HERO_SLUGS` is built by walking this list, so a hero added only
 * to `SITE_HERO_SLUGS` gets no page. For example, `dead-pool` has the id "hero-dead-pool" but the
 * fragment "hero/deadpool", while `druid` isn't in the table of differences and uses the same slug
 * for both. Renaming an entry changes its id, and `parseRulesRef` then returns null for the old
 * one. The site's slugs must stay distinct too, as pages are also looked up by fragment.
 */
const HERO_SLUGS = slugs(`
  alchemist artificer barbarian black-panther black-widow captain-marvel cursed-pirate cyclops dead-pool
  dr-strange druid duelist forge-master gambit gunslinger headless-horseman huntress ice-man jean-grey
  krampus loki monk moon-elf mystic-brawler necromancer ninja paladin pale-lady psylocke pyromancer
  raveness rogue samurai santa scarlet-witch seraph shadow-thief spiderman storm sun-elf tactician thor
  treant vampire-lord wolverine
`);

/** Our slug → the site's slug, where they differ. */
const SITE_HERO_SLUGS: Readonly<Record<string, string>> = {
  'dead-pool': 'deadpool',
  'dr-strange': 'doctor-strange',
  'forge-master': 'forgemaster',
  'ice-man': 'iceman',
  spiderman: 'spider-man',
};

/** Our slug → the site's slug, for all heroes with a page on the site. */
export const RULES_HERO_SLUGS: Readonly<Record<string, string>> = Object.fromEntries(
  HERO_SLUGS.map((slug) => [slug, SITE_HERO_SLUGS[slug] ?? slug]),
);

/**
 * Tokens have one slug for both purposes: `bleed` becomes the id "token-bleed" and the fragment
 * "token/bleed", so a slug must be spelled exactly as in the site's URL. A token's page is
 * separate from a section about it: `accuracy` here and `se-accuracy` below are two pages with
 * different ids. Neither list can be derived from the other, since `ace-cards` has no such section
 * and `se-ionic-energy-1` has no token. Order doesn't matter to the lookups, and a repeated slug
 * adds no further id.
 */
export const RULES_TOKEN_SLUGS = slugs(`
  accuracy ace-cards acuity agility alpha armor back-strike bag-of-tricks barbed-vine battle-plan bleed
  blessing-of-divinity blind blinding-light blood-power bonus-damage bounty burn chaos charged-gem cheer
  chi cleanse coal combo concussion conjure constrict corpse cosmic-flare cosmic-ray covert-ops crackle
  crimson-bands crit cursed-doubloon decrep-ify deja-vu delayed-poison dice-cube disarm disruption
  dissolution dominance donut dreadful dryad-spirit egg-nog electrokinesis entangle evasive feather
  fire-mastery flame-blast flight focus-fire footwork force-field gift glide grim-pursuit guard-break
  haunted-head heal-bot hex holy-presence honor ice-shard illusion infiltration influence invisibility
  ionic-energy kinetic-energy kings-hand knockdown life-siphon lightning manifest-die mesmerize mjolnir
  molecular-acceleration moon-shard nanite nanobot nevermore ninjutsu nyra nyras-bond onomatopoeia
  oppression ore paralyze parasite parlay phoenix-burn poison portal-shards potions powder-keg premonition
  prey probability-manipulation protect radiance rage reality-warp regenerate rejects reload resurrect
  retribution rps salve sapling-spirit seedling-spirit shadows shame shape-shift shield shock-bot silence
  skyward smoke-bomb sneak-attack spellbound spells strength-of-the-mountain strength-of-the-ocean
  strength-of-the-sky stun sun-dial sun-marked support synth tactical-advantage targeted time-bomb tornado
  undead unearth vibranium-suit webbed wellspring wind-shear wither wound
`);

/**
 * A section's id is the whole fragment, without a prefix: `faq` becomes the id "section-faq" and
 * the URL ending "/#faq". Prefixes such as `se-` and `i-` are therefore part of the id. No id here
 * contains a slash, which keeps the sections apart from "hero/…" and "token/…", and none may be
 * empty, as that is the fragment of the home page. Fragments are compared as the URL parser
 * returns them, so an id with a space or another character that gets percent-encoded would not be
 * found again.
 */
export const RULES_SECTION_IDS = slugs(`
  ability-activation ability-upgrades about action-cards additional-dice altering-dice answers-to-attacks
  attack-modifiers attacks bonus-dice card-anatomy card-costs card-timing card-types cards changelog
  collateral-damage combat-points companions components contents counters damage damage-prevention
  damage-reduction damage-types dealing-damage deck-building decks defending defensive-abilities
  defensive-roll-phase dice dice-anatomy dice-manipulation discard-phase discard-pile draft drawing-cards
  dtm-boss dtm-boss-dice dtm-boss-health dtm-boss-turn dtm-campaign dtm-chronicles dtm-components
  dtm-difficulty dtm-faq dtm-initiative dtm-loot dtm-loot-cards dtm-map dtm-minion-turn dtm-minions
  dtm-missions dtm-movement dtm-overview dtm-party-size dtm-reviving dtm-rewards dtm-rounds dtm-salves
  dtm-setup dtm-teamwork dtm-tiles dtm-win-lose elimination end-of-game end-of-turn errata extra-turns faq
  first-player free-for-all gaining-status-effects game-end game-modes game-overview game-setup glossary
  golden-rules hand-limit healing health hero-boards hero-dice hero-difficulty hero-upgrade-cards heroes
  i-action-card i-attack-modifier i-collateral i-cp i-cp-1 i-cp-2 i-cp-3 i-cp-4 i-cp-5 i-defensive-ability
  i-defensive-roll i-dice i-discard i-dmg i-dmg-1 i-dmg-10 i-dmg-2 i-dmg-3 i-dmg-4 i-dmg-5 i-dmg-6 i-dmg-7
  i-dmg-8 i-dmg-9 i-dmg-plus1 i-dmg-plus2 i-dmg-plus3 i-dmg-plus4 i-dmg-plus5 i-draw-1 i-draw-2 i-draw-3
  i-draw-4 i-gain-status i-heal i-health i-health-1 i-health-10 i-health-2 i-health-3 i-health-4
  i-health-5 i-health-6 i-health-7 i-health-8 i-health-9 i-hero-upgrade-card i-income i-instant-card
  i-large-straight i-main-phase i-normal-dmg i-offensive-ability i-offensive-roll i-passive-ability
  i-players i-prevent-dmg i-pure-dmg i-remove-status i-reroll i-roll-phase-card i-small-straight
  i-stack-limit i-targeting-roll i-transfer-status i-turn-order i-ultimate i-ultimate-ability
  i-undefendable i-upkeep icons income income-phase instant-cards key-01 key-02 key-03 key-04 key-05
  key-06 key-07 key-08 key-09 key-10 key-11 key-12 key-13 key-14 key-15 key-16 key-17 keywords
  king-of-the-hill large-straight main-phase main-phase-1 main-phase-2 maximum-health minimum-damage
  multiplayer normal-damage number-of-players objective offensive-abilities offensive-attacks
  offensive-roll-phase opponents order-of-effects passive-abilities persistent-effects playing-cards
  preventing-damage pure-damage quick-start random-heroes reference removing-status-effects rerolling
  resolving-attacks roll-attempts roll-phase-cards rounding rules-conflicts rules-versions se-accuracy
  se-agility se-armor se-back-strike se-bag-of-tricks se-barbed-vine se-bleed se-blessing-of-divinity
  se-blind se-blinding-light se-bounty se-burn se-chi se-cleanse se-combo se-concussion se-constrict
  se-crit se-cursed-doubloon se-decrep-ify se-delayed-poison se-disarm se-dissolution se-entangle
  se-evasive se-fire-mastery se-flight se-focus-fire se-footwork se-force-field se-glide se-guard-break
  se-haunted-head se-hex se-holy-presence se-honor se-illusion se-influence se-invisibility
  se-ionic-energy se-ionic-energy-1 se-kinetic-energy se-knockdown se-life-siphon se-mesmerize se-nanite
  se-nevermore se-ninjutsu se-nyras-bond se-paralyze se-parasite se-parlay se-poison se-powder-keg se-prey
  se-protect se-radiance se-rage se-regenerate se-reload se-retribution se-sapling-spirit se-shadows
  se-shame se-shield se-silence se-smoke-bomb se-sneak-attack se-spellbound se-stun se-synth
  se-tactical-advantage se-targeted se-time-bomb se-undead se-vibranium-suit se-webbed se-wither se-wound
  search selling-cards sequence-of-play setup shuffling simultaneous-effects small-straight
  spending-tokens stack-limits status-effects stealing-cards symbols targeting targeting-roll-phase
  teammates teams tie-breakers tokens tournament-rules transferring-status-effects triggers turn-order
  turn-phases two-on-two ultimate-ability undefendable-damage unique-status-effects upgrading-abilities
  upkeep-phase variants winning
`);
