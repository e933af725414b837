/*
 * Holds one component for each region of a card, looked up by name in `CARD_REGIONS`. All of them
 * receive the same `CardDrawing` and pick what they need, so a region can be moved in a layout
 * without changes here. The top region goes one level deeper and looks up its corner fields in
 * `CORNER_FIELDS`. A component with nothing to show returns null, false or an empty string, which
 * React doesn't draw.
 */
import type { ComponentType } from 'react';
import { cardSetLine, rarityColor } from '#shared/cards/card-footer';
import type { CardRegion, CornerField } from '#shared/cards/card-layout-table';
import { type CardDrawing, costLabel, fallbackStatChips, starCount, typeLine } from './card-drawing';
import { CardRulesText } from './card-rules-text';
import { PokemonCardBody, PokemonCardFooter } from './pokemon-card-body';
import { StatBadges } from './stat-badges';
import { SwuCardBody } from './swu-card-body';
import { CostText } from './symbols';

/** Keywords have the colour of the frame, darkened to be readable. */
const KEYWORD_COLOR = 'var(--frame-text)';

function Name({ card, face, isFull }: CardDrawing) {
  // The visible side can have a name of its own; if that is empty, the card's name is used.
  const name = face.name || card.name;
  return (
    <b className="qlmr-cardface__name" title={isFull ? undefined : name}>
      {name}
    </b>
  );
}

function Labelled({ label, value }: { label: string; value: string | number }) {
  return (
    <span className="qlmr-cardface__corner">
      {label && <small>{label}</small>}
      <b>
        <CostText value={value} />
      </b>
    </span>
  );
}

/** The fields that a layout can put into the top corners. */
const CORNER_FIELDS: Readonly<Record<CornerField, ComponentType<CardDrawing>>> = {
  name: Name,
  // Joining after the filter avoids a stray separator when one part is missing. "Stage 1" and
  // "Gosling" give "Stage 1 · Evolves from Gosling".
  stage({ body }) {
    if (body?.kind !== 'pokemon') return null;
    const { stage, evolvesFrom } = body;
    return <small>{[stage, evolvesFrom && `Evolves from ${evolvesFrom}`].filter(Boolean).join(' · ')}</small>;
  },
  hp: ({ body }) => body?.kind === 'pokemon' && body.hp && <Labelled label="HP" value={body.hp} />,
  cost(drawing) {
    const { cost = '' } = drawing.card;
    // Compared with "" because a cost of 0 is a real cost and must be drawn, as in "DON!!0".
    return cost !== '' && <Labelled label={costLabel(drawing)} value={cost} />;
  },
  // As with the cost, a power of 0 must be shown.
  power: ({ card: { power = '' } }) => power !== '' && <Labelled label="PWR" value={power} />,
  attribute: ({ card }) => card.attribute && <span className="qlmr-cardface__chip">{card.attribute}</span>,
};

function Corner({ fields, ...drawing }: CardDrawing & { fields: readonly CornerField[] }) {
  // Keeps the order given by the layout. The field name is the key, so a field can appear once per
  // corner.
  return fields.map((field) => {
    const Field = CORNER_FIELDS[field];
    return <Field key={field} {...drawing} />;
  });
}

/**
 * The text of a chip is its key, so the chips of one card must differ.
 */
function Chips({ chips }: { chips: readonly string[] }) {
  return (
    <p className="qlmr-cardface__chips">
      {chips.map((chip) => (
        <b key={chip} className="qlmr-cardface__chip">
          {chip}
        </b>
      ))}
    </p>
  );
}

/** The content of each region. */
export const CARD_REGIONS: Readonly<Record<CardRegion, ComponentType<CardDrawing>>> = {
  top: (drawing) => (
    <>
      <div className="qlmr-cardface__left">
        <Corner {...drawing} fields={drawing.layout.topLeft} />
      </div>
      <div className="qlmr-cardface__right">
        <Corner {...drawing} fields={drawing.layout.topRight} />
      </div>
    </>
  ),

  stars({ card }) {
    const stars = starCount(card);
    // Zero stars is a valid count, so the test is against null. The label gives the real level,
    // since the row of stars is capped.
    return (
      stars !== null && (
        <span role="img" aria-label={`Level ${card.level}`}>
          {'★'.repeat(stars)}
        </span>
      )
    );
  },

  art: () => <div className="qlmr-cardface__picture" role="img" aria-label="No card image" />,

  namebar(drawing) {
    const { body, face } = drawing;
    return (
      <>
        {body?.kind === 'swu' && body.unique && (
          <span role="img" aria-label="Unique">
            ◆
          </span>
        )}
        <Name {...drawing} />
        {face.subtitle && <i>{face.subtitle}</i>}
      </>
    );
  },

  typeblock: (drawing) => <span className="qlmr-cardface__type">{typeLine(drawing)}</span>,

  text({ body, face, gameType, isFull }) {
    // This model uses its own body in both variants. After this line a body can only be the
    // Pokémon model, whose structured attacks are kept for the large variant; a tile falls through
    // to the plain text.
    if (body?.kind === 'swu') return <SwuCardBody model={body} face={face} color={KEYWORD_COLOR} />;
    if (body && isFull) return <PokemonCardBody model={body} text={face.text} color={KEYWORD_COLOR} />;
    return <CardRulesText text={face.text} color={KEYWORD_COLOR} game={gameType} />;
  },

  stats({ card, body, face, badges, hasPills, isFull }) {
    // These figures come from the visible side, so they change when a leader is turned over. They
    // are strings, which is why "0" passes the test and is shown as "Power 0".
    if (body?.kind === 'swu' && (face.power || face.hp)) {
      return (
        <Chips chips={[face.power && `Power ${face.power}`, face.hp && `HP ${face.hp}`].filter(Boolean)} />
      );
    }
    if (badges.length > 0) return <StatBadges badges={badges} isFull={isFull} />;
    // No badges can also mean that all figures already stand in a corner or as stars. `hasPills`
    // tells this case apart, so that the fallback chips don't repeat them.
    return !hasPills && <Chips chips={fallbackStatChips(card)} />;
  },

  // `regionShares` drops this region from tiles, so it needs no check of the variant.
  strip: ({ body }) => body?.kind === 'pokemon' && <PokemonCardFooter model={body} />,

  foot({ card }) {
    // Missing values were replaced with "" by `cardDrawing`, so the tests below leave them out.
    // The rarity appears twice: as a coloured mark without text and as a word.
    const { rarity, artist } = card;
    return (
      <>
        {rarity && (
          <span
            className="qlmr-cardface__rarity"
            role="img"
            aria-label={rarity}
            style={{ background: rarityColor(rarity) }}
          />
        )}
        <span>{[cardSetLine(card), rarity].filter(Boolean).join(' · ')}</span>
        {artist && <span className="qlmr-cardface__artist">Art: {artist}</span>}
      </>
    );
  },
};
