/*
 * Shows card faces and card lookups for a game picked from a list. Unlike sections with fixed
 * samples, `CardFaces` fetches its cards from the catalog. Each component keeps its own chosen
 * game, so changing one leaves the other alone.
 */
import { useState } from 'react';
import { fetchTcgCards } from '../../content/cards/catalog/card-catalog';
import { gameTypeForTcgSlug } from '../../content/cards/catalog/tcg-slugs';
import { CardFace } from '../../content/cards/faces/card-face';
import { CardLookupPanel } from '../../content/cards/lookup/card-lookup-panel';
import { gameDisplayName } from '../../content/games/game-lookups';
import { TCG_GAME_SLUGS } from '../../content/games/game-packs';
import { useAnswer } from '../../core/async/use-answer';
import { SelectField } from '../../core/kit/fields/select-field';

/**
 * The option's value is the slug that the catalog expects, while its label is looked up by game
 * type, the key of `TCG_GAME_SLUGS`.
 */
const GAMES = Object.entries(TCG_GAME_SLUGS).map(([gameType, value]) => ({
  value,
  label: gameDisplayName(gameType),
}));

/** Cards from the service's catalog, as they look without a picture. */
export function CardFaces() {
  const [game, setGame] = useState(GAMES[0]?.value ?? 'mtg');
  const { answer } = useAnswer(game, () => fetchTcgCards(game, { page: 1 }));
  // Without an answer the list is empty, so no card is drawn. With cards A, B and C, the grid
  // shows B and C, and A follows below in the full variant.
  const [first, ...others] = answer?.cards ?? [];
  const gameType = gameTypeForTcgSlug(game);
  return (
    <>
      <SelectField label="Game" options={GAMES} value={game} onChange={setGame} />
      <div className="kit-page__grid">
        {others.map((card) => (
          <CardFace key={card.id} card={card} gameType={gameType} />
        ))}
      </div>
      {first && <CardFace card={first} gameType={gameType} variant="full" />}
    </>
  );
}

/** A lookup for each player's board. */
export function CardLookups() {
  // The game is part of each panel's key, so choosing another game mounts new panels and drops
  // what the old ones held.
  const [game, setGame] = useState(GAMES[0]?.value ?? 'mtg');
  // Only the panel of the side 'me' gets `onShare`, so this name can't come from the other one.
  const [shared, setShared] = useState('');
  return (
    <>
      <SelectField label="Game" options={GAMES} value={game} onChange={setGame} />
      <div className="kit-page__lookups">
        <CardLookupPanel
          key={`${game} me`}
          game={game}
          side="me"
          accent="cyan"
          onShare={({ name }) => setShared(name)}
        />
        <CardLookupPanel key={`${game} opp`} game={game} side="opp" accent="magenta" />
      </div>
      <p>Shared to the chat: {shared || 'nothing yet'}</p>
    </>
  );
}
