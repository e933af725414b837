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

/** Who somebody is as a player: the viewer, or whom the address names. */
export function ProfilePage() {
  const playerId = useSearchParams()[0].get('player');
  if (!playerId || playerId === sessionPlayerId()) return <OwnProfile />;
  return <OtherProfile key={playerId} playerId={playerId} />;
}

/** What is told of a player; null until it has come. */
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
  // Matches that were played since have changed the ratings.
  useEffect(() => void loadProfile(), [loadProfile]);
  const shown = usePlayerData(profile?.id ?? null);

  if (profile) return <ProfileScreen key={profile.id} profile={profile} {...shown} isOwn />;
  if (isLoading && !isCreating) return <LoadingLine>Loading profile...</LoadingLine>;

  // A second profile would take the place of the one that they have.
  if (hasFailed) {
    return <FailedState onRetry={() => void loadProfile()}>Could not load your profile.</FailedState>;
  }

  const create = async (name: string) => {
    setCreating(true);
    // The store says what went wrong.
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
    // A window of its own stands before the one that the player comes from.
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
