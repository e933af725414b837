/*
 * Draws the structured part of a Pokémon card: abilities, attacks and rules in the body, and
 * modifiers, retreat cost and mark in the footer. The two exported components share a model but no
 * state, and are placed in separate regions by the card face. Costs and texts arrive already split
 * into pips and tokens, so nothing is parsed here except the plain text of the fallback.
 */
import type { PokemonCardModel, TypedValue } from '#shared/cards/pokemon-card';
import { classNames } from '#shared/lib/class-names';
import { CardRulesText } from './card-rules-text';
import { EnergyPip, PipRow, TextSegments } from './symbols';
import './pokemon-card-body.css';

interface PokemonCardBodyProps {
  model: PokemonCardModel;
  /** Shown if the card has no structured data. */
  text: string;
  /**
   * The colour of keywords, used just for the plain text.
   */
  color: string;
}

export function PokemonCardBody({ model, text, color }: PokemonCardBodyProps) {
  const { abilities, attacks, rules, rulesAreBody, hasBody } = model;
  // Without this fallback, a card that has text but no structured data would have an empty body.
  if (!hasBody) return <CardRulesText text={text} color={color} game="POKEMON_TCG" />;
  // Inside the lists `text` is the token list of one ability or attack and hides the string from
  // the props. Names are the keys, so they must differ among the abilities and among the attacks.
  return (
    <div className="qlmr-pokemon">
      {abilities.map(({ label, name, text }) => (
        <div key={name}>
          <p className="qlmr-pokemon__line">
            <span className="qlmr-pokemon__ability">{label}</span>
            <b>{name}</b>
          </p>
          <p>
            <TextSegments segments={text} />
          </p>
        </div>
      ))}
      {attacks.map(({ cost, name, damage, text }) => (
        <div key={name}>
          <p className="qlmr-pokemon__line">
            <PipRow pips={cost} />
            <b>{name}</b>
            {damage && <b className="qlmr-pokemon__damage">{damage}</b>}
          </p>
          {text.length > 0 && (
            <p>
              <TextSegments segments={text} />
            </p>
          )}
        </div>
      ))}
      {rules.map((rule, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the rules never change their order.
        <p key={index} className={classNames(!rulesAreBody && 'qlmr-pokemon__rule')}>
          <TextSegments segments={rule} />
        </p>
      ))}
    </div>
  );
}

/** Weaknesses, resistances and the cost to retreat. */
export function PokemonCardFooter({ model }: { model: PokemonCardModel }) {
  const { weaknesses, resistances, retreat, regulationMark } = model;
  return (
    <div className="qlmr-pokemon__foot">
      <ModifierList label="Weak" mods={weaknesses} />
      <ModifierList label="Resist" mods={resistances} />
      {retreat.length > 0 && (
        <span>
          Retreat <PipRow pips={retreat} />
        </span>
      )}
      {regulationMark && <span className="qlmr-pokemon__mark">{regulationMark}</span>}
    </div>
  );
}

/**
 * The name of a pip is the key, so a type can occur once per list. A label, a pip and a value read
 * like "Weak L ×2".
 */
function ModifierList({ label, mods }: { label: string; mods: readonly TypedValue[] }) {
  if (mods.length === 0) return null;
  return (
    <span>
      {label}{' '}
      {mods.map(({ pip, value }) => (
        <span key={pip.name}>
          <EnergyPip pip={pip} /> {value}
        </span>
      ))}
    </span>
  );
}
