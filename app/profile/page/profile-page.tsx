import { useEffect, useState } from 'react';
import { useNavigate, useSearchParams } from 'react-router';
import { useAnswer } from '../../core/async/use-answer';
import { useWhenBack } from '../../core/async/use-when-back';
import { EmptyState } from '../../core/kit/notices/empty-state';
import { FailedState } from '../../core/kit/notices/failed-state';
import { LoadingLine } from '../../core/kit/notices/loading-line';
import { useProfileStore } from '../../core/profile/profile-store';
import { sessionPlayerId } from '../../core/session/session';
import { CreateProfile } from './create-profile';
import { loadPlayer, loadPlayerData } from './player-data';
import { ProfileScreen } from './profile-screen';

/** Who somebody is as a player: the viewer, or whom the address names. */
export function ProfilePage() {
  const playerId = useSearchParams()[0].get('player');
  if (!playerId || playerId === sessionPlayerId()) return <OwnProfile />;
  return <OtherProfile key={playerId} playerId={playerId} />;
}

function OwnProfile() {
  const profile = useProfileStore((store) => store.profile);
  const isLoading = useProfileStore((store) => store.isLoading);
  const hasFailed = useProfileStore((store) => store.hasFailed);
  const { loadProfile } = useProfileStore.getState();
  /** The form gives way while the service is asked, which may refuse the name. */
  const [newName, setNewName] = useState('');
  // Matches that were played since have changed the ratings.
  useEffect(() => void loadProfile(), [loadProfile]);
  const playerId = profile?.id ?? null;
  const { answer: data, retry } = useAnswer(playerId, (signal) => loadPlayerData(playerId ?? '', signal));
  useWhenBack(() => void (data?.isPartial && retry()));

  if (profile) return <ProfileScreen key={profile.id} profile={profile} data={data} isOwn />;
  if (hasFailed) return <FailedState onRetry={loadProfile}>Could not load your profile.</FailedState>;
  if (isLoading) return <LoadingLine>Loading profile...</LoadingLine>;
  return <CreateProfile typed={newName} onType={setNewName} />;
}

function OtherProfile({ playerId }: { playerId: string }) {
  const navigate = useNavigate();
  const { answer, hasFailed, retry } = useAnswer(playerId, (signal) =>
    Promise.all([loadPlayer(playerId, signal), loadPlayerData(playerId, signal)]),
  );
  useWhenBack(() => void (answer?.[1].isPartial && retry()));
  if (!answer) {
    if (hasFailed) return <FailedState onRetry={retry}>Could not load this profile.</FailedState>;
    return <LoadingLine>Loading profile...</LoadingLine>;
  }
  const [profile, data] = answer;
  if (profile) return <ProfileScreen profile={profile} data={data} />;
  return (
    <EmptyState
      action={
        <button type="button" className="qlmr-btn" onClick={() => navigate(-1)}>
          Go Back
        </button>
      }
    >
      Player not found
    </EmptyState>
  );
}
