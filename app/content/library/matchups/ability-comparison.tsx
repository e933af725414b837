/*
 * Puts the abilities of two heroes into rows, paired by their position in each list and not by
 * name or type. The main component works out the rows and hands each cell its side and its entry,
 * and both kinds of cell share the line of effects. A cell without an entry still renders an empty
 * box, so that a row always has its three parts.
 */
import type { HeroAbility, HeroRecord, HeroUltimate } from '#shared/api/hero-files';
import { ownValue } from '#shared/lib/records';
import { HUES } from '../../heroes/hues';
import { ToneBadge } from '../../heroes/tone-badge';
import { diceText, noAbilitiesText } from '../hero-texts';
import { type BySide, SIDES, type Side } from '../sides';
import './ability-comparison.css';

/**
 * An ability may have a type that isn't listed here. Its badge then gets no tone but still shows
 * the type.
 */
const ABILITY_TYPE_HUES: Readonly<Record<string, string>> = {
  offensive: HUES.red,
  defensive: HUES.blue,
  passive: HUES.yellow,
  ultimate: HUES.purple,
};

/** The abilities of both heroes side by side. The ultimates come last. */
export function AbilityComparison({ heroes }: { heroes: BySide<HeroRecord> }) {
  const { a, b } = heroes;
  // The longer list sets the number of rows. With 2 abilities against 1 the indexes are 0 and 1,
  // and the second row has no ability for side b.
  const rows = Array.from({ length: Math.max(a.abilities.length, b.abilities.length) }, (_, index) => index);
  return (
    <>
      {SIDES.map((side) => {
        const { name, abilities } = heroes[side];
        // React renders nothing for false, so the note appears only for a hero without abilities.
        return abilities.length === 0 && <p key={side}>{noAbilitiesText(name)}</p>;
      })}
      <div className="qlmr-ability-rows">
        <h3 data-side="a">{a.name}</h3>
        <span>Slot</span>
        <h3 data-side="b">{b.name}</h3>
        {rows.map((index) => (
          <div key={index} className="qlmr-ability-rows__row">
            <AbilityCell side="a" ability={a.abilities[index]} />
            <span className="qlmr-ability-rows__slot">{index + 1}</span>
            <AbilityCell side="b" ability={b.abilities[index]} />
          </div>
        ))}
        {(a.ultimate.name || b.ultimate.name) && (
          <div className="qlmr-ability-rows__row qlmr-ability-rows__row--ultimate">
            <UltimateCell side="a" ultimate={a.ultimate} />
            <span className="qlmr-ability-rows__slot">U</span>
            <UltimateCell side="b" ultimate={b.ultimate} />
          </div>
        )}
      </div>
    </>
  );
}

function AbilityCell({ side, ability }: { side: Side; ability?: HeroAbility }) {
  // Reached when the other hero has more abilities than this one.
  if (!ability) return <div className="qlmr-ability-cell" />;
  const { name, type, effects } = ability;
  return (
    <div className="qlmr-ability-cell" data-side={side}>
      <h4>{name}</h4>
      <ToneBadge tone={ownValue(ABILITY_TYPE_HUES, type)}>{type}</ToneBadge>
      <Effects effects={effects} />
    </div>
  );
}

function UltimateCell({ side, ultimate }: { side: Side; ultimate: HeroUltimate }) {
  // The activation is either a finished text or a list of dice, and a list of five moons becomes
  // "5x moon".
  const { name, activation, effects } = ultimate;
  // The row is drawn if either hero has a named ultimate, so this one may be missing.
  if (!name) return <div className="qlmr-ability-cell" />;
  return (
    <div className="qlmr-ability-cell" data-side={side}>
      <h4>{name}</h4>
      <ToneBadge tone={HUES.yellow}>ultimate</ToneBadge>
      <p>{typeof activation === 'string' ? activation : diceText(activation)}</p>
      <Effects effects={effects} />
    </div>
  );
}

function Effects({ effects }: { effects: readonly string[] }) {
  // Without effects the text is empty, and no paragraph is rendered.
  const text = effects.join(', ');
  return (
    text !== '' && (
      <p className="qlmr-ability-cell__effects" title={text}>
        {text}
      </p>
    )
  );
}
