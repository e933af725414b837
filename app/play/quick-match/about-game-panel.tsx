/*
 * Describes the chosen game and the terms by which players are paired. The game and format come
 * from the matchmaking store, while the tier and style are passed in by the parent. The
 * descriptions are a fixed table, and a game without an entry keeps its heading and simply has no
 * further paragraphs.
 */
import { formatOrDefault } from '#shared/formats/formats';
import type { GameType } from '#shared/games/game-types';
import { DT_SELECTION_STYLE_LABELS, type DtSelectionStyle } from '#shared/lobby/quick-match';
import { LOBBY_TIERS, type LobbyTierId } from '#shared/lobby/tiers';
import { GAME_NAMES } from '../../content/games/game-names';
import { GameGlyph } from '../../core/kit/icons/game-glyph';
import { Panel } from '../../core/kit/layout/panel';
import { useMatchmakingStore } from './matchmaking-store';

/**
 * The features are inserted in the middle of a list that goes on with ", and turn-by-turn game
 * logging". They should therefore be separated by commas, with no "and" before the last one and no
 * full stop.
 */
const tracked = (what: string, features: string) =>
  `Quillmoor provides digital tracking for your physical ${what}: ${features}, and turn-by-turn game logging.`;

/**
 * Partial, so a new game type compiles without a text here. Each text is also the React key of its
 * paragraph and must be unique within its game.
 */
const GAME_ABOUT_TEXTS: Readonly<Partial<Record<GameType, readonly string[]>>> = {
  POKEMON_TCG: [
    tracked(
      'Pokémon TCG games',
      'HP tracking for active and benched Pokémon, prize card counting, status condition management',
    ),
  ],
  MTG: [
    tracked(
      'Magic: The Gathering games',
      'life total tracking, mana pool management, phase tracking, commander damage counters',
    ),
  ],
  LORCANA: [tracked('Disney Lorcana games', 'lore tracking, inkwell management, turn phases')],
  YU_GI_OH: [tracked('Yu-Gi-Oh! duels', 'LP tracking, turn phase management, field zone monitoring')],
  ONE_PIECE_TCG: [tracked('One Piece Card Game duels', 'life card tracking, turn phases')],
  STAR_WARS_UNLIMITED: [tracked('Star Wars: Unlimited games', 'base HP tracking, initiative, turn phases')],
  RIFTBOUND: [
    'Riftbound is the League of Legends trading card game. Build a deck around a Champion Legend, then send units to contest the battlefields. Hold a battlefield to score points; the first player to 8 points wins.',
    tracked('Riftbound games', 'point tracking, battlefield control, turn phases'),
  ],
};

export function AboutGamePanel({ tier, style }: { tier: LobbyTierId; style: DtSelectionStyle }) {
  const gameType = useMatchmakingStore((store) => store.gameType);
  const format = useMatchmakingStore((store) => store.format);
  // The stored format is resolved against the game, so the note names the format that is in
  // effect. Without a format the note is left out.
  const current = formatOrDefault(gameType, format);
  // Gives a line such as "tier · game · format · style". A missing format name would leave a gap
  // between two separators, but the line is used only when there is a format.
  const terms = [
    LOBBY_TIERS[tier].label,
    GAME_NAMES[gameType],
    current?.name,
    DT_SELECTION_STYLE_LABELS[style],
  ].join(' · ');
  return (
    <Panel accent="library" title="About This Game">
      <p className="qlmr-queue__game">
        <GameGlyph gameType={gameType} name="none" />
        <span>
          <strong>{GAME_NAMES[gameType]}</strong>
          <br />
          Bring your own deck — jump straight into matchmaking.
        </span>
      </p>
      {GAME_ABOUT_TEXTS[gameType]?.map((text) => (
        <p key={text}>{text}</p>
      ))}
      {current && (
        <p className="qlmr-setup__note">
          Matched by {terms} — two players only pair up when match type, game, format, and style all agree.
        </p>
      )}
    </Panel>
  );
}
