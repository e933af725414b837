/*
 * Shows a block for each number of the die with the faces of both heroes in it. Faces are matched
 * by their number, so their order in the pack doesn't matter.
 */
import type { HeroRecord } from '#shared/api/hero-files';
import { type BySide, SIDES } from '../sides';
import './dice-faces.css';

const FACES = [1, 2, 3, 4, 5, 6];

/** The symbols on the dice of both heroes, for each number. */
export function DiceFaces({ heroes }: { heroes: BySide<HeroRecord> }) {
  return (
    <div className="qlmr-faces">
      {FACES.map((number) => (
        <div key={number}>
          <h3>Face {number}</h3>
          {SIDES.map((side) => {
            // Without a face for this number the box stays empty but is still rendered. If a
            // number occurs twice, the first face is shown.
            const face = heroes[side].diceFaces.find((candidate) => candidate.number === number);
            return (
              <div key={side} className="qlmr-faces__face" data-side={side}>
                {face && (
                  <>
                    <b>{number}</b>
                    {face.symbol}
                  </>
                )}
              </div>
            );
          })}
        </div>
      ))}
    </div>
  );
}
