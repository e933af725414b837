import type { FoundBanCard } from '#shared/api/encyclopedia';

/** Cards that organizers can ban. `heroName` is the hero whose deck contains the card; empty for common cards. */
export const BAN_CARDS: readonly FoundBanCard[] = [
  { name: 'Buh, Bye!', heroName: '', description: 'Remove a status effect from a player.' },
  { name: 'Borrowed Luck', heroName: '', description: 'Change one of your dice to any value.' },
  { name: 'Second Wind', heroName: '', description: 'Heal 2.' },
  { name: 'Loaded Sleeve', heroName: '', description: 'Roll two dice again.' },
  { name: 'Not Today', heroName: '', description: 'Prevent 6 damage.' },
  { name: 'Pocket Change', heroName: '', description: 'Gain 2 combat points.' },
  { name: 'Loud Entrance', heroName: 'Barbarian', description: 'Add 2 damage to your attack.' },
  { name: 'Still Water', heroName: 'Monk', description: 'Gain Chi until you hold the most you can.' },
  { name: 'Last Bullet', heroName: 'Gunslinger', description: 'Roll a die: deal half of it as damage.' },
  { name: 'Spare Parts', heroName: 'Artificer', description: 'Build a bot without paying for it.' },
  { name: 'High Noon', heroName: 'Gunslinger', description: 'Take the first shot.' },
  { name: 'Fond Farewell', heroName: 'Cursed Pirate', description: 'Give a curse to an opponent.' },
];
