import { gameLabel, TABLE } from './catalog';
import { RATING_LABEL } from './rating';

/** Installed as `QLMR.game`. */
export const gameModule = { RATING_LABEL, TABLE, gameLabel };
