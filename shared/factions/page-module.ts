import { factionKey, factionName, factionsFor, isValidFaction, pickLabelFor } from './factions';

/** Installed as `QLMR.minisFactions`. */
export const minisFactionsModule = { factionsFor, pickLabelFor, isValidFaction, factionName, factionKey };
