import type { LobbyPlayer } from '#shared/api/lobbies';
import { hasHeroes } from '#shared/games/has-heroes';
import { RATING_LABEL } from '#shared/games/rating';
import { countText } from '#shared/lib/texts';
import { DraftMode } from '#shared/lobby/draft-modes';
import type { LobbySettings } from '#shared/lobby/lobby-settings';
import { onFirstClick } from '../../../core/kit/buttons/first-click';
import { Icon } from '../../../core/kit/icons/icon';
import { useProfileStore } from '../../../core/profile/profile-store';
import { DeckIdentityChips } from '../../decks/deck-identity-chips';
import { useSkillRating } from '../../quick-match/skill-rating';
import { useHeroName } from '../heroes/use-hero-name';
import { sendToLobby } from '../send-to-lobby';
import { PersonRow } from './person-row';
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
  const { id, displayName, isReady, isAway } = player;
  const isHost = player.isHost && hasHost;
  const isHeroGame = hasHeroes(settings.gameType ?? 'DICE_THRONE');
  return (
    <PersonRow
      {...{ id, isHost }}
      name={displayName}
      isMe={own !== null}
      facts={
        <>
          {own && <OwnRating />}
          {isHeroGame && <HeroSlot settings={settings} own={own} />}
          {own && isHost && (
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
        </>
      }
      more={!isHeroGame && <BroughtDecks {...{ player, settings, own }} />}
    >
      <span className={`qlmr-badge qlmr-badge--${isReady && !isAway ? 'green' : 'red'}`}>
        {isAway ? 'Connection lost' : isReady ? 'Ready' : 'Not Ready'}
      </span>
    </PersonRow>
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
    deckCount === undefined
      ? deckMode === 'select' && 'No deck'
      : `${countText(deckCount, 'deck')} in the pool`;
  return (
    <p className="qlmr-lobby-player__decks">
      {decks.map(({ id, name, identity }) => (
        <span key={id}>
          {name} <DeckIdentityChips gameType={gameType} identity={identity} />
        </span>
      ))}
      {decks.length === 0 && none}
      {own && (
        <button type="button" className="qlmr-lobby-player__choose" onClick={onFirstClick(own.onChooseDecks)}>
          Choose decks
        </button>
      )}
    </p>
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
