import { storedText } from '#modules/kit/device/stored-value';

/** The code of the live tournament that the player is in: a page that is loaded anew comes back to it. */
export const storedTournamentCode = storedText('player', 'qlmr.tournament.code');
