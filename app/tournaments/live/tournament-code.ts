import { storedText } from '#modules/kit/device/stored-value';

/** The code of the player's live tournament, to rejoin it after a reload. */
export const storedTournamentCode = storedText('player', 'qlmr.tournament.code');
