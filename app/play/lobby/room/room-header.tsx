/*
 * Shows the title, facts and state of a lobby, even before its data has arrived. Until then the
 * hero, the game's glyph and the chips are left out and the title falls back to "Game Lobby",
 * while the code, the invite button and the link to leave are already there. The lobby and the
 * readiness come in as props, but the connection is read from the store. The chips are derived
 * from the lobby's settings, players and host in each render.
 */
import { Link } from 'react-router';
import type { LobbyState } from '#shared/api/lobbies';
import { hasHeroes } from '#shared/games/has-heroes';
import { lobbySettingsTier } from '#shared/lobby/lobby-defaults';
import { GAME_COLOR_VARS, GAME_SHORT_NAMES } from '../../../content/games/game-names';
import { HeroPortrait } from '../../../content/heroes/portraits/hero-portrait';
import { useBriefSign } from '../../../core/async/use-brief-sign';
import { copyLobbyCode } from '../../../core/clipboard/copy-with-toast';
import { GameGlyph } from '../../../core/kit/icons/game-glyph';
import { Icon } from '../../../core/kit/icons/icon';
import { styleVariables } from '../../../core/kit/style-variables';
import { MatchTypeBadge } from '../../lobbies/match-type-badge';
import { useLobbyStore } from '../lobby-store';
import { lobbyFormatLabel, teamModeLabel } from '../match-rules/lobby-room-facts';
import './room-header.css';

/**
 * Handed to useBriefSign for the "Copied" badge: one and a half seconds.
 */
const COPIED_MS = 1500;

interface RoomHeaderProps {
  code: string;
  lobby: LobbyState | null;
  allReady: boolean;
  onInvite: () => void;
}

/** The title and state of the lobby, with buttons to invite others and to leave. */
export function RoomHeader({ code, lobby, allReady, onInvite }: RoomHeaderProps) {
  const isConnected = useLobbyStore((store) => store.isConnected);
  // The default also covers a lobby that hasn't arrived. It doesn't show in that case, because the
  // colour, the hero and the glyph check for the lobby as well.
  const gameType = lobby?.settings.gameType ?? 'DICE_THRONE';
  return (
    <header
      className="qlmr-room-header"
      style={styleVariables({ '--game': lobby ? GAME_COLOR_VARS[gameType] : 'transparent' })}
    >
      {lobby && hasHeroes(gameType) && (
        <div className="qlmr-room-header__hero" aria-hidden="true">
          <HeroPortrait slug={lobby.settings.characterSlug || 'barbarian'} name="" />
        </div>
      )}
      {/* Replace the lobby in the history, because going back would join it again. */}
      <Link className="qlmr-btn qlmr-btn--sm" to="/" replace>
        ← Leave Lobby
      </Link>
      {lobby && (
        <span className="qlmr-room-header__game">
          <GameGlyph gameType={gameType} layout="row" name="none" />
        </span>
      )}
      <div className="qlmr-room-header__title">
        <p>The Arena</p>
        <h1>{lobby?.title || 'Game Lobby'}</h1>
        {lobby && <LobbyChips lobby={lobby} />}
      </div>
      <div className="qlmr-room-header__state">
        <p role="status">
          <strong data-ready={allReady}>{allReady ? 'Ready' : 'Waiting for Players'}</strong>
          <span className={`qlmr-badge qlmr-badge--${isConnected ? 'green' : 'red'}`}>
            {isConnected ? 'Connected' : 'Disconnected'}
          </span>
        </p>
        <div>
          <LobbyCodeButton code={code} />
          <button
            type="button"
            className="qlmr-btn"
            title="Share the code, link or QR, or invite a friend"
            onClick={() => onInvite()}
          >
            <Icon name="users" /> Invite Players
          </button>
        </div>
      </div>
    </header>
  );
}

function LobbyChips({ lobby: { settings, players, visibility, hostId } }: { lobby: LobbyState }) {
  const { gameType = 'DICE_THRONE', maxPlayers = 2 } = settings;
  // Entries that are false or empty are skipped below. Each text is also its React key, so the
  // entries must differ. For example, one player in a private Dice Throne lobby without a host or
  // a maxPlayers setting gives "1/2 Players", "Private" and "Hostless" after the game, the teams
  // and the format. A visibility other than private counts as public, and otherGame replaces the
  // short name of the game.
  const texts = [
    settings.otherGame ?? GAME_SHORT_NAMES[gameType],
    gameType === 'DICE_THRONE' && teamModeLabel(settings),
    lobbyFormatLabel(settings),
    `${players.length}/${maxPlayers} Players`,
    visibility === 'private' ? 'Private' : 'Public',
    !hostId && 'Hostless',
  ];
  return (
    <div className="qlmr-room-header__chips">
      <MatchTypeBadge tier={lobbySettingsTier(settings)} size="xs" />
      {texts.map(
        (text) =>
          text && (
            <span key={text} className="qlmr-badge">
              {text}
            </span>
          ),
      )}
    </div>
  );
}

/**
 * Copies the code as it was passed in, though the button displays it in upper case.
 */
function LobbyCodeButton({ code }: { code: string }) {
  // The sign is given only after copying has ended with a truthy result, so a failed copy doesn't
  // claim success.
  const [isCopied, tellCopied] = useBriefSign(COPIED_MS);
  return (
    <>
      {isCopied && <span className="qlmr-badge qlmr-badge--green">Copied</span>}
      <button
        type="button"
        className="qlmr-btn"
        title="Click to copy code"
        onClick={async () => (await copyLobbyCode(code)) && tellCopied()}
      >
        Lobby Code <code>{code.toUpperCase()}</code>
      </button>
    </>
  );
}
