import { gameLabel, TABLE } from './catalog';
import { RATING_LABEL } from './rating';

/** What page modules find of the games on the `QLMR` namespace, as `game`. */
export const gameModule = { RATING_LABEL, TABLE, gameLabel };
