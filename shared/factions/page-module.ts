import { factionKey, factionName, factionsFor, isValidFaction, pickLabelFor } from './factions';

/** What page modules find of the factions on the `QLMR` namespace, as `minisFactions`. */
export const minisFactionsModule = { factionsFor, pickLabelFor, isValidFaction, factionName, factionKey };
