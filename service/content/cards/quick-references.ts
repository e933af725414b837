/** A summary of each game's rules, in our own words. */
export const QUICK_REFERENCES: Readonly<Record<string, string>> = {
  mtg: `# A turn
1. **Untap** everything that you turned sideways.
2. **Draw** a card.
3. Play a land and as many spells as you can pay for.
4. **Attack** with creatures that were there when your turn began.
5. Play more, if you kept something back.

# Winning
Take the other side from **20 life** to none.

## Answering
Say each spell aloud and wait a moment. The last answer happens first.

### On camera
- Keep lands apart from creatures.
- Turn cards fully sideways, so that the other side can see it.`,

  'pokemon-tcg': `# A turn
1. **Draw** a card.
2. In any order: attach **one** energy, evolve, play trainers, retreat once.
3. **Attack**, which ends your turn.

# Winning
Take all **six prize cards**, or leave the other side without anybody in play.

- Weakness doubles the damage, resistance takes some of it away.
- Whoever begins doesn’t attack in the first turn.`,

  lorcana: `# A turn
1. **Ready** your cards, then draw one.
2. Put one card that allows it into your **inkwell**.
3. Play cards, quest for lore, or challenge somebody who has quested.

# Winning
The first with **20 lore** wins.

A character has to dry for a turn before it can quest or challenge.`,

  yugioh: `# A turn
1. **Draw** a card.
2. Summon **one** monster the normal way, and others as their texts allow.
3. **Battle**, each monster once.
4. Set traps for what comes next.

# Winning
Take the other side from **8000 life points** to none.

- Levels 5 and 6 need one tribute, higher ones two.`,

  onepiece: `# A turn
1. Refresh your cards, draw one, and take **two DON!!**.
2. Play characters, events and stages. Give DON!!, each worth 1000 power.
3. **Attack** the leader or a resting character.

# Winning
Hit a leader who has **no life cards** left.`,

  swu: `# A round
You take turns with **one action** each, until both of you pass:

- play a card
- attack with a unit
- use an ability
- take the initiative, which ends the round for you

# Winning
Bring the other **base** to none of its hit points.`,

  riftbound: `# A turn
1. **Ready** your cards, and score for each battlefield that you still hold.
2. Take **two runes** and draw a card.
3. Play cards and move units to battlefields, where they fight whoever is there.

# Winning
The first with **eight points** wins a duel. Conquering a battlefield brings one, and so does holding it.`,
};
