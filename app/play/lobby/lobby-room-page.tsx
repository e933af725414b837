/*
 * Shows one lobby: its players, the choice of heroes or decks, the settings, the chat and the
 * buttons to start. `useLobbyVisit` keeps the player in the lobby, and the state from the service
 * comes back through the lobby store. On each render `lobbyRules` derives from that state what the
 * player may do, and the parts of the page get their share of the result. Changes go the other
 * way, as events through `sendToLobby`; the page doesn't alter the lobby itself, so it shows a new
 * setting once the service has confirmed it.
 */
import { useEffect, useState } from 'react';
import { Link, useParams } from 'react-router';
import { showsDice } from '#shared/camera/camera-profile';
import { DraftMode } from '#shared/lobby/draft-modes';
import { lobbySettingsTier } from '#shared/lobby/lobby-defaults';
import { useHeroContentStore } from '../../content/heroes/hero-content-store';
import { inPart } from '../../core/parts/in-part';
import { useProfileStore } from '../../core/profile/profile-store';
import { useMonitoringStore } from '../../media/camera-profiles/monitoring-store';
import { HeroPicker } from './heroes/hero-picker';
import { LobbyDeckDialog } from './heroes/lobby-deck-dialog';
import { RandomHeroChoices } from './heroes/random-hero-choices';
import { useRandomHeroes } from './heroes/use-random-heroes';
import { choosesRandomHero, lobbyRules } from './lobby-rules';
import { useLobbyStore } from './lobby-store';
import { LobbySettingsEditor } from './match-rules/lobby-settings-editor';
import { MatchRulesCard } from './match-rules/match-rules-card';
import { CameraZonesCard } from './room/camera-zones-card';
import { LobbyChat } from './room/lobby-chat';
import { LobbyPlayerRow, OpenSeat } from './room/player-row';
import { RoomActions } from './room/room-actions';
import { RoomHeader } from './room/room-header';
import { RoomClosed } from './room-closed';
import { sendToLobby } from './send-to-lobby';
import { useLobbyVisit } from './use-lobby-visit';
import './lobby-room-page.css';

/**
 * The dynamic import lets the bundler put the dialog in a chunk of its own, apart from the page.
 */
const InviteDialog = inPart(() => import('./invite/invite-dialog'), 'InviteDialog');

/** The lobby, where players meet before a match. */
export function LobbyRoomPage() {
  const { code = '' } = useParams();
  // The key remounts the room when the route changes to another code. Otherwise an open dialog or
  // a chosen hero of the old lobby would carry over to the new one.
  return <LobbyRoom key={code} code={code} />;
}

/**
 * All hooks stand above the early return for `error`, because React needs the same hooks in the
 * same order on each render, and the error can appear or vanish while the page is open.
 */
function LobbyRoom({ code }: { code: string }) {
  const visit = useLobbyVisit(code);
  const error = useLobbyStore((store) => store.error);
  const lobby = useLobbyStore((store) => store.lobby);
  const playerId = useLobbyStore((store) => store.playerId);
  // The selector returns a boolean, so a change of the profile rerenders the room just when the
  // answer to "does it show dice" flips.
  const isZonesReady = useMonitoringStore(({ profile }) => showsDice(profile));
  const isProfileLoaded = useOwnProfile();
  // The hook is told whether this player chooses a random hero at all, which holds for the host of
  // a Dice Throne lobby in random mode. The chosen hero goes to three places below: the rules, the
  // player's own row and the actions.
  const randomHeroes = useRandomHeroes(choosesRandomHero(lobby, playerId));
  const [isInviting, setInviting] = useState(false);
  // The dialog for decks has a key made of game, format and deck mode. If one of them changes
  // while it is open, it starts afresh with the decks the service knows.
  const [isChoosingDecks, setChoosingDecks] = useState(false);

  // Runs once per mount. `getState` calls the action without subscribing the room to the store of
  // heroes.
  useEffect(() => {
    void useHeroContentStore.getState().loadRoster();
  }, []);

  // The error replaces the whole room, unlike `visit.refusal`, which is shown as a message above a
  // lobby that stays usable.
  if (error) {
    return (
      <RoomClosed reason={error}>
        <Link className="qlmr-btn qlmr-btn--primary" to="/" replace>
          Back to Home
        </Link>
      </RoomClosed>
    );
  }

  // Before the first state arrives `lobby` is null, and the rules then say `canManage: true`,
  // because no host is known. That is why the settings, the hero picker and the deck dialog below
  // also check `lobby`.
  const rules = lobbyRules(lobby, { playerId, isZonesReady, randomHero: randomHeroes.chosen });
  // `me` is the very object from `players`, so the rows can find the player's own one with `===`.
  const { canManage, hasHost, isDiceThrone, deckMode, me, openSeats } = rules;
  // The defaults keep the page renderable without a lobby: no players, two seats, private.
  const { players = [], settings = {}, visibility = 'private' } = lobby ?? {};
  const { gameType = 'DICE_THRONE', selectionMode, format = '', maxPlayers = 2 } = settings;
  // Without a host everyone may change the settings, so they are locked as soon as one player is
  // ready; otherwise that player would be ready for a match they haven't seen. With `hostId` null
  // and one of two players ready this is true. In a lobby with a host it is false, whoever is
  // ready.
  const isSettled = !hasHost && players.some(({ isReady }) => isReady);

  return (
    <div className="qlmr-lobby-room" data-pillar="arena">
      <RoomHeader code={code} lobby={lobby} allReady={rules.allReady} onInvite={() => setInviting(true)} />
      {isInviting && (
        <InviteDialog
          routeCode={code}
          visibility={visibility}
          memberIds={players.map(({ id }) => id)}
          canSwitchVisibility={canManage && lobbySettingsTier(settings) !== 'ranked'}
          onVisibilityChange={(wanted) => sendToLobby('lobby_settings_update', { visibility: wanted })}
          onClose={() => setInviting(false)}
        />
      )}
      {visit.refusal && (
        <div className="qlmr-lobby-room__refusal" role="alert">
          {visit.refusal}
          <button type="button" className="qlmr-btn qlmr-btn--sm" onClick={visit.clearRefusal}>
            Dismiss
          </button>
        </div>
      )}
      <div className="qlmr-lobby-room__columns">
        <section className="qlmr-lobby-room__players" aria-labelledby="lobby-players">
          <div className="qlmr-lobby-room__scroll">
            <h2 id="lobby-players">
              Players{' '}
              <span>
                ({players.length}/{maxPlayers})
              </span>
            </h2>
            <div className="qlmr-lobby-room__seats">
              {players.map((player) => (
                <LobbyPlayerRow
                  key={player.id}
                  {...{ player, settings, hasHost }}
                  own={
                    player === me
                      ? {
                          canManage,
                          choosesRandomHero: rules.choosesRandomHero,
                          randomHero: randomHeroes.chosen,
                          // Toggles, so the same button in the row also closes the dialog.
                          onChooseDecks: () => setChoosingDecks(!isChoosingDecks),
                        }
                      : null
                  }
                />
              ))}
              {Array.from({ length: openSeats }, (_, seat) => (
                // biome-ignore lint/suspicious/noArrayIndexKey: all open seats are the same.
                <OpenSeat key={seat} />
              ))}
            </div>
            {lobby && isDiceThrone && selectionMode === DraftMode.PICK && (
              <HeroPicker
                characterSlug={settings.characterSlug}
                canEdit={canManage}
                onChange={(characterSlug) => sendToLobby('lobby_settings_update', { characterSlug })}
              />
            )}
            {rules.choosesRandomHero && (
              <RandomHeroChoices heroes={randomHeroes} isProfileLoaded={isProfileLoaded} />
            )}
            {lobby && !isDiceThrone && isChoosingDecks && (
              <LobbyDeckDialog
                key={`${gameType} ${format} ${deckMode}`}
                gameType={gameType}
                formatId={format}
                mode={deckMode}
                deckIds={me?.decks?.map(({ id }) => id) ?? []}
                onClose={() => setChoosingDecks(false)}
              />
            )}
          </div>
          <RoomActions
            {...{ lobby, rules }}
            randomHero={randomHeroes.chosen}
            onStartDraft={visit.goToDraft}
          />
        </section>
        <aside className="qlmr-lobby-room__side" aria-label="Match">
          <div className="qlmr-lobby-room__scroll">
            {lobby && <MatchRulesCard settings={settings} />}
            {lobby && canManage && (
              <div className="qlmr-lobby-room__settings">
                <div inert={isSettled}>
                  <LobbySettingsEditor
                    settings={settings}
                    onChange={(changes) => sendToLobby('lobby_settings_update', changes)}
                  />
                </div>
                {isSettled && (
                  <p className="qlmr-lobby-room__veil">All players must unready to change settings</p>
                )}
              </div>
            )}
            {settings.diceInputMethod === 'cv' && <CameraZonesCard code={code} isReady={isZonesReady} />}
          </div>
          <LobbyChat
            code={code.toUpperCase()}
            messages={visit.messages}
            error={visit.chatError}
            onSend={visit.clearChatError}
          />
        </aside>
      </div>
    </div>
  );
}

/** Loads the player's profile if necessary. Returns true when it is loaded or the attempt has failed. */
function useOwnProfile(): boolean {
  // True on the first render if the profile is already there, so the page doesn't flash a loading
  // state.
  const hasProfile = useProfileStore(({ profile }) => profile !== null);
  // Needed besides `hasProfile` for the failed attempt: the profile stays null then, and the hero
  // choices would wait forever.
  const [hasTried, setTried] = useState(false);
  useEffect(() => {
    const { profile, loadProfile } = useProfileStore.getState();
    // `finally` runs after success and failure alike. A profile that is already loaded isn't
    // requested again.
    if (!profile) void loadProfile().finally(() => setTried(true));
  }, []);
  return hasProfile || hasTried;
}
