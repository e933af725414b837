/*
 * Keeps the draft of a new lobby in one state object and shows the steps that edit it. Match type
 * and game both go through take, which replaces tier and settings together, while the other steps
 * merge partial changes into the draft. The button calls createOnce, which lets one attempt run at
 * a time. An attempt checks the profile and the consent first, then sends the draft, and ends by
 * opening the lobby, showing an error or asking for consent.
 */
import { useEffect, useRef, useState } from 'react';
import { useNavigate } from 'react-router';
import type { GameType } from '#shared/games/game-types';
import { hasHeroes } from '#shared/games/has-heroes';
import { defaultLobbySettings, rankedHeroBlock, settingsForTier } from '#shared/lobby/lobby-defaults';
import type { LobbySettings } from '#shared/lobby/lobby-settings';
import type { LobbyTierId } from '#shared/lobby/tiers';
import { GAME_NAMES } from '../../content/games/game-names';
import { useLacksPack } from '../../content/games/installed-games';
import { StickyActionBar } from '../../core/kit/layout/sticky-action-bar';
import { FormMessage } from '../../core/kit/notices/form-message';
import { useProfileStore } from '../../core/profile/profile-store';
import { useAuthStore } from '../../core/session/auth-store';
import { hasSafetyConsent, onSessionChange } from '../../core/session/safety-consent';
import { ensureSafetyConsent, showSafetyConsent } from '../../safety/consent/consent-store';
import { lobbyPath } from '../lobbies/lobby-path';
import { MatchTypeStep } from '../match-setup/match-type-step';
import { PlayRequirementGate } from '../match-setup/play-requirement-gate';
import { SelectGameStep } from '../match-setup/select-game-step';
import { savedHeroes } from '../roster/heroes';
import { CharacterSetupStep } from './character-setup-step';
import { createLobby } from './create-lobby';
import { FormatDeckStep } from './format-deck-step';
import { type LobbyDraft, LobbySettingsStep } from './lobby-settings-step';

/**
 * A function, so that useState builds the draft only for the first render. If there are no default
 * settings, the draft starts with nothing but the game type.
 */
const firstDraft = (): LobbyDraft => ({
  tier: 'unranked',
  settings: defaultLobbySettings('unranked', 'DICE_THRONE') ?? { gameType: 'DICE_THRONE' },
  title: '',
  visibility: 'public',
});

/** The page to create a lobby. */
export function CreateLobbyPage() {
  const navigate = useNavigate();
  const profile = useProfileStore((store) => store.profile);
  const isProfileLoading = useProfileStore((store) => store.isLoading);
  const emailVerified = useAuthStore((store) => store.emailVerified);
  const lacksPack = useLacksPack();
  const [draft, setDraft] = useState(firstDraft);
  const [error, setError] = useState('');
  const [needsConsent, setNeedsConsent] = useState(false);

  // Takes the consent notice away when consent arrives by some other route during the session; it
  // never puts the notice up. The return value of onSessionChange serves as the cleanup of the
  // effect.
  useEffect(() => onSessionChange(() => hasSafetyConsent() && setNeedsConsent(false)), []);

  const { tier, settings } = draft;
  const gameType: GameType = settings.gameType ?? 'DICE_THRONE';
  const ownedHeroes = useProfileStore(savedHeroes).length;
  // The reason why a game can't be played ranked, or null. Without a profile nothing is blocked.
  const rankedBlock = (game: GameType) => (profile ? rankedHeroBlock(game, ownedHeroes) : null);
  // Merges into the latest state, so two changes made before the next render are both kept.
  const change = (changes: Partial<LobbyDraft>) => setDraft((before) => ({ ...before, ...changes }));

  /** Applies a combination of match type and game, or shows an error if there is no format for it. */
  function take(wantedTier: LobbyTierId, wantedGame: GameType, next: LobbySettings | null): void {
    // A successful choice also clears the previous error. On failure the draft stays as it was, so
    // the steps keep showing a valid combination.
    setError(next ? '' : `No ${GAME_NAMES[wantedGame]} format is available for ${wantedTier}`);
    if (!next) return;
    // Ranked lobbies are made public, whatever was chosen before. For other match types the
    // expression is false, and spreading false adds nothing.
    change({ tier: wantedTier, settings: next, ...(wantedTier === 'ranked' && { visibility: 'public' }) });
  }

  // If the draft is ranked and the wanted game is blocked for ranked, the draft drops to unranked
  // and the game is still chosen. The settings start from the defaults of the new game, whereas a
  // change of match type passes the current settings to settingsForTier.
  function chooseGame(wanted: GameType): void {
    const allowed = tier === 'ranked' && rankedBlock(wanted) ? 'unranked' : tier;
    take(allowed, wanted, defaultLobbySettings(allowed, wanted));
  }

  async function create(): Promise<void> {
    // Must come before the check of the name, or a player whose profile is still on its way would
    // be told to set one up.
    if (!profile && isProfileLoading)
      return setError('Your profile is still loading. Try again in a moment.');
    // A name made only of spaces counts as missing.
    if (!profile?.displayName.trim()) return setError('Set up your profile first');
    // The consent dialog is awaited only if consent is absent. If the player declines, the notice
    // appears and no request is sent.
    if (!hasSafetyConsent() && !(await ensureSafetyConsent())) return setNeedsConsent(true);
    setNeedsConsent(false);
    // This is the draft of the render in which the button was pressed; edits made while the
    // request runs aren't part of it.
    const outcome = await createLobby(profile, draft);
    if ('code' in outcome) return void navigate(lobbyPath(outcome.code));
    setError(outcome.error);
    // The service can ask for consent even though the check above passed. Notice and dialog are
    // then both shown, and the player has to press the button again, since nothing is retried
    // automatically.
    if (!outcome.needsConsent) return;
    setNeedsConsent(true);
    showSafetyConsent();
  }

  // True while the request is running: a second lobby would close the first.
  const isCreating = useRef(false);
  // The flag is a ref because a ref changes at once, while a state value would still be false for
  // a second click that comes before the next render.
  async function createOnce(): Promise<void> {
    if (isCreating.current) return;
    isCreating.current = true;
    // Released after failures and early returns too, so that the player can try again.
    await create().finally(() => {
      isCreating.current = false;
    });
  }

  // The email notice needs an explicit false, so an unknown state shows nothing. Games with heroes
  // get the character step and the others get the format and deck step.
  return (
    <div className="qlmr-create-lobby">
      {emailVerified === false && <PlayRequirementGate kind="email" />}
      {lacksPack && <PlayRequirementGate kind="packs" />}
      {needsConsent && <PlayRequirementGate kind="consent" onGranted={() => setNeedsConsent(false)} />}
      <MatchTypeStep
        value={tier}
        disabled={{ ranked: rankedBlock(gameType) }}
        onSelect={(wanted) => take(wanted, gameType, settingsForTier(wanted, gameType, settings))}
      />
      <SelectGameStep value={gameType} onSelect={chooseGame} />
      <LobbySettingsStep
        draft={draft}
        gameType={gameType}
        hostName={profile?.displayName}
        onChange={change}
      />
      {hasHeroes(gameType) ? (
        <CharacterSetupStep
          {...{ tier, settings, ownedHeroes }}
          onChange={(next) => change({ settings: next })}
        />
      ) : (
        <FormatDeckStep {...{ tier, gameType, settings }} onChange={(next) => change({ settings: next })} />
      )}
      {error && <FormMessage tone="error">{error}</FormMessage>}
      <StickyActionBar
        ariaLabel="Create lobby"
        primary={
          <button
            type="button"
            className="qlmr-btn qlmr-btn--primary qlmr-btn--lg"
            onClick={() => void createOnce()}
          >
            Create Lobby
          </button>
        }
      />
    </div>
  );
}
