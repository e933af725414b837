/*
 * Draws one lobby as a row: game tile, title, host, badges, seats and a join button. The row keeps
 * no state; everything is derived from the summary, and the button hands the lobby's code to
 * `onJoin`, so the parent decides what joining means. The match type badge comes first, followed
 * by the facts in the order in which `lobbyRowFacts` returns them.
 */
import type { LobbySummary } from '#shared/api/lobbies';
import { classNames } from '#shared/lib/class-names';
import { ownValue } from '#shared/lib/records';
import { GAME_COLOR_VARS } from '../../content/games/game-names';
import { GameGlyph } from '../../core/kit/icons/game-glyph';
import { styleVariables } from '../../core/kit/style-variables';
import { PlayerLink } from '../../players/player-link';
import { isLobbyFull, type LobbyFact, lobbyRowFacts, lobbyTierOf } from './lobby-facts';
import { MatchTypeBadge } from './match-type-badge';
import './lobby-row.css';

/**
 * The `Record` type makes a new tone without an entry a type error. A muted fact gets only the
 * base badge class.
 */
const TONE_LOOKS: Readonly<Record<LobbyFact['tone'], string>> = {
  gold: 'qlmr-badge--gold',
  teal: 'qlmr-badge--cyan',
  navy: 'qlmr-lobby-row__code',
  muted: '',
};

interface LobbyRowProps {
  lobby: LobbySummary;
  onJoin: (code: string) => void;
}

/** A lobby in a list. Clicking anywhere except on the host's name joins it. */
export function LobbyRow({ lobby, onJoin }: LobbyRowProps) {
  const { code, gameType, playerCount, maxPlayers } = lobby;
  // `||` and not `??`, so an empty title is replaced as well.
  const title = lobby.title || 'Game Lobby';
  // Used for the class, accent, label, text and disabled state, so they cannot disagree.
  const isFull = isLobbyFull(lobby);
  // If `ownValue` finds no colour for the game type, the tile is gold.
  return (
    <article
      className={classNames('qlmr-lobby-row', isFull && 'is-full')}
      style={styleVariables({ '--tile': ownValue(GAME_COLOR_VARS, gameType) ?? 'var(--gold)' })}
    >
      <span className="qlmr-lobby-row__tile" aria-hidden="true">
        <GameGlyph gameType={gameType} layout="row" name="none" />
      </span>
      <div className="qlmr-lobby-row__text">
        <h3>{title}</h3>
        <p>
          <Host lobby={lobby} />
        </p>
        <div className="qlmr-lobby-row__facts">
          <MatchTypeBadge tier={lobbyTierOf(lobby)} size="xs" />
          {lobbyRowFacts(lobby).map(({ key, label, tone }) => (
            <span key={key} className={classNames('qlmr-badge', TONE_LOOKS[tone])}>
              {label}
            </span>
          ))}
        </div>
      </div>
      <p className="qlmr-lobby-row__seats">
        <strong>
          {playerCount}/{maxPlayers}
        </strong>
        Players
      </p>
      <button
        type="button"
        className="qlmr-btn qlmr-btn--sm qlmr-lobby-row__join"
        data-accent={isFull ? 'red' : 'green'}
        aria-label={isFull ? `${title} is full` : `Join ${title}`}
        disabled={isFull}
        onClick={() => onJoin(code)}
      >
        {isFull ? 'Full' : 'Join'}
      </button>
    </article>
  );
}

function Host({ lobby: { isHostless, hostId, hostName } }: { lobby: LobbySummary }) {
  const name = hostName || 'Open';
  // A hostless lobby shows "Open" even if a host id or name is present.
  if (isHostless) return 'Open';
  // Without an id there is no player to link to, so the name is plain text.
  return hostId ? <PlayerLink playerId={hostId} displayName={name} /> : name;
}
