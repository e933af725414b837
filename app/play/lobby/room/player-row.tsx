import type { LobbyPlayer, LobbyState } from '#shared/api/lobbies';
import { RATING_LABEL } from '#shared/games/rating';
import { DraftMode } from '#shared/lobby/draft-modes';
import type { LobbySettings } from '#shared/lobby/lobby-settings';
import { Icon } from '../../../core/kit/icons/icon';
import { Avatar } from '../../../core/kit/portraits/avatar';
import { useProfileStore } from '../../../core/profile/profile-store';
import { PlayerLink } from '../../../social/players/player-link';
import { DeckIdentityChips } from '../../decks/deck-identity-chips';
import { useSkillRating } from '../../quick-match/skill-rating';
import { useHeroName } from '../heroes/use-hero-name';
import { sendToLobby } from '../send-to-lobby';
import './player-row.css';

/** What the page knows of the local player beside the lobby's record. */
interface OwnSeat {
  canManage: boolean;
  /** Chosen of the random ones. */
  randomHero: string | null;
  onChooseDecks: () => void;
}

interface LobbyPlayerRowProps {
  player: LobbyPlayer;
  settings: LobbySettings;
  hasHost: boolean;
  own: OwnSeat | null;
}

/** A member of the lobby. */
export function LobbyPlayerRow({ player, settings, hasHost, own }: LobbyPlayerRowProps) {
  const { id, displayName, isHost, isReady } = player;
  const avatarUrl = useProfileStore(({ profile }) => profile?.avatarUrl);
  const isHeroGame = (settings.gameType ?? 'DICE_THRONE') === 'DICE_THRONE';
  return (
    <article className="qlmr-lobby-player" data-own={Boolean(own)}>
      <Avatar name={displayName} url={own ? avatarUrl : null} size="lg" />
      <div className="qlmr-lobby-player__text">
        <p className="qlmr-lobby-player__name">
          <PlayerLink playerId={id} displayName={displayName} liveSession />
          {isHost && hasHost && <HostBadge />}
          {own && <span className="qlmr-lobby-player__you">(you)</span>}
        </p>
        <p className="qlmr-lobby-player__facts">
          {own && <OwnRating />}
          {isHeroGame && <HeroSlot settings={settings} own={own} />}
          {own && isHost && hasHost && (
            <span>
              <button
                type="button"
                className="qlmr-lobby-player__choose"
                title="Leave your seat to somebody else, and run the match"
                onClick={() => sendToLobby('lobby:host_plays', { plays: false })}
              >
                Host without playing
              </button>
            </span>
          )}
        </p>
        {!isHeroGame && <BroughtDecks {...{ player, settings, own }} />}
      </div>
      <span className={`qlmr-badge qlmr-badge--${isReady ? 'green' : 'red'}`}>
        {isReady ? 'Ready' : 'Not Ready'}
      </span>
    </article>
  );
}

function OwnRating() {
  const hasProfile = useProfileStore(({ profile }) => profile !== null);
  const rating = useSkillRating();
  return (
    hasProfile && (
      <span>
        {RATING_LABEL} {rating}
      </span>
    )
  );
}

/** The hero that the member plays, or how they come by one. */
function HeroSlot({ settings, own }: Pick<LobbyPlayerRowProps, 'settings' | 'own'>) {
  const { selectionMode, characterSlug } = settings;
  const isPick = selectionMode === DraftMode.PICK;
  const isRandom = selectionMode === DraftMode.RANDOM;
  const hero = useHeroName((isPick && characterSlug) || (isRandom && own?.randomHero) || null);
  if (hero) return <strong>{hero}</strong>;
  if (isPick) return <span>{own?.canManage ? 'Choose character' : 'Choosing character…'}</span>;
  if (isRandom) return <span>{own ? 'Choose hero' : 'Random hero'}</span>;
  return <span>Draft / Ban</span>;
}

function BroughtDecks({ player, settings, own }: Omit<LobbyPlayerRowProps, 'hasHost'>) {
  const { gameType = 'DICE_THRONE', deckMode = 'select' } = settings;
  const { decks = [], deckCount } = player;
  const none =
    deckCount === undefined ? deckMode === 'select' && 'No deck' : `${deckCount} decks in the pool`;
  return (
    <p className="qlmr-lobby-player__decks">
      {decks.map(({ id, name, identity }) => (
        <span key={id}>
          {name} <DeckIdentityChips gameType={gameType} identity={identity} />
        </span>
      ))}
      {decks.length === 0 && none}
      {own && (
        <button type="button" className="qlmr-lobby-player__choose" onClick={() => own.onChooseDecks()}>
          Choose decks
        </button>
      )}
    </p>
  );
}

const HostBadge = () => (
  <span className="qlmr-badge qlmr-badge--gold">
    <Icon name="crown" /> Host
  </span>
);

/** The host, when they have no seat among the players. */
export function WatchingHostRow({ lobby, isMe }: { lobby: LobbyState; isMe: boolean }) {
  const { hostId, hostName, players, settings } = lobby;
  const avatarUrl = useProfileStore(({ profile }) => profile?.avatarUrl);
  if (!hostId || !hostName || players.some(({ id }) => id === hostId)) return null;
  return (
    <article className="qlmr-lobby-player" data-own={isMe}>
      <Avatar name={hostName} url={isMe ? avatarUrl : null} size="lg" />
      <div className="qlmr-lobby-player__text">
        <p className="qlmr-lobby-player__name">
          <PlayerLink playerId={hostId} displayName={hostName} liveSession />
          <HostBadge />
          {isMe && <span className="qlmr-lobby-player__you">(you)</span>}
        </p>
        <p className="qlmr-lobby-player__facts">
          <span>Runs the match without playing</span>
        </p>
      </div>
      {isMe && (
        <button
          type="button"
          className="qlmr-btn"
          disabled={players.length >= (settings.maxPlayers ?? 2)}
          onClick={() => sendToLobby('lobby:host_plays', { plays: true })}
        >
          Take a Seat
        </button>
      )}
    </article>
  );
}

export function OpenSeat() {
  return (
    <div className="qlmr-lobby-player qlmr-lobby-player--open">
      <Icon name="plus" />
      <div className="qlmr-lobby-player__text">
        <p>Waiting for player…</p>
        <p className="qlmr-lobby-player__facts">Share your lobby code</p>
      </div>
    </div>
  );
}
