import { useEffect, useState } from 'react';
import { useNavigate, useSearchParams } from 'react-router';
import { getPlayer } from '../../core/api/player-requests';
import { useAnswer } from '../../core/async/use-answer';
import { closeWindow } from '../../core/device/desktop-bridge';
import { isMainWindow } from '../../core/device/which-window';
import { EmptyState } from '../../core/kit/notices/empty-state';
import { FailedState } from '../../core/kit/notices/failed-state';
import { LoadingLine } from '../../core/kit/notices/loading-line';
import { playerProfile } from '../../core/profile/player-profile';
import { useProfileStore } from '../../core/profile/profile-store';
import { sessionPlayerId } from '../../core/session/session';
import { CreateProfile } from './create-profile';
import { loadPlayerData } from './player-data';
import { ProfileScreen } from './profile-screen';

/** The profile of the player named in the address, or else of the signed-in player. */
export function ProfilePage() {
  const playerId = useSearchParams()[0].get('player');
  if (!playerId || playerId === sessionPlayerId()) return <OwnProfile />;
  return <OtherProfile key={playerId} playerId={playerId} />;
}

/** `data` is null until loaded. */
function usePlayerData(playerId: string | null) {
  const { answer, retry } = useAnswer(playerId, (signal) => loadPlayerData(playerId ?? '', signal));
  return { data: answer, retryData: retry };
}

function OwnProfile() {
  const profile = useProfileStore((store) => store.profile);
  const isLoading = useProfileStore((store) => store.isLoading);
  const hasFailed = useProfileStore((store) => store.hasFailed);
  const { loadProfile, createProfile } = useProfileStore.getState();
  const [isCreating, setCreating] = useState(false);
  // Reload it, because the ratings change with each match.
  useEffect(() => void loadProfile(), [loadProfile]);
  const shown = usePlayerData(profile?.id ?? null);

  if (profile) return <ProfileScreen key={profile.id} profile={profile} {...shown} isOwn />;
  if (isLoading && !isCreating) return <LoadingLine>Loading profile...</LoadingLine>;

  // Don't offer to create a profile: a second one would replace the existing one.
  if (hasFailed) {
    return <FailedState onRetry={() => void loadProfile()}>Could not load your profile.</FailedState>;
  }

  const create = async (name: string) => {
    setCreating(true);
    // The store contains the error.
    await createProfile(name).catch(() => {});
    setCreating(false);
  };
  return <CreateProfile isBusy={isCreating} onCreate={create} />;
}

function OtherProfile({ playerId }: { playerId: string }) {
  const navigate = useNavigate();
  const shown = usePlayerData(playerId);
  const {
    answer: profile,
    hasFailed,
    retry,
  } = useAnswer(playerId, async (signal) => playerProfile(await getPlayer(playerId, signal)));
  if (!shown.data || !(profile || hasFailed)) return <LoadingLine>Loading profile...</LoadingLine>;
  if (profile) return <ProfileScreen profile={profile} {...shown} />;

  function goBack() {
    if (history.length > 1) void navigate(-1);
    // This may be the first page of a window that was opened from another one. Then close the window.
    else if (isMainWindow()) void navigate('/');
    else closeWindow();
  }
  return (
    <EmptyState
      action={
        <div className="qlmr-actions">
          <button type="button" className="qlmr-btn qlmr-btn--ghost" onClick={retry}>
            Try again
          </button>
          <button type="button" className="qlmr-btn" onClick={goBack}>
            Go Back
          </button>
        </div>
      }
    >
      Player not found
    </EmptyState>
  );
}
