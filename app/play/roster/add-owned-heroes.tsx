import { openBeside } from '../../core/device/open-beside';

/** Leads to the player's collection, and not away from the lobby or the draft that they are in. */
export const AddOwnedHeroes = () => (
  <button type="button" className="qlmr-btn qlmr-btn--sm" onClick={() => openBeside('/profile')}>
    + Add Owned Characters
  </button>
);
