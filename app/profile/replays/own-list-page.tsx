import { type ReactNode, useEffect } from 'react';
import { GoButton } from '../../core/kit/buttons/go-button';
import { SectionHeading } from '../../core/kit/layout/section-heading';
import { FailedState } from '../../core/kit/notices/failed-state';
import { LoadedList } from '../../core/kit/notices/loaded-list';
import { LoadingLine } from '../../core/kit/notices/loading-line';
import { useProfileStore } from '../../core/profile/profile-store';
import { useReplayStore } from './replay-store';
import { useOwnPlayerId } from './use-own-player-id';

interface OwnListPageProps<T> extends OwnListProps<T> {
  title: string;
  /** A button that leads to the other of the two pages. */
  other: ReactNode;
}

interface OwnListProps<T> {
  /** Null until loaded. */
  items: readonly T[] | null;
  isLoading: boolean;
  load: (playerId: string) => Promise<void>;
  loading: string;
  empty: ReactNode;
  /** Shown to accounts without a profile. Default: `empty`. */
  withoutProfile?: ReactNode;
  children: (items: readonly T[]) => ReactNode;
}

/** The frame of the pages for replays and saved reels. */
export function OwnListPage<T>({ title, other, ...list }: OwnListPageProps<T>) {
  return (
    <main className="qlmr-page">
      <SectionHeading
        actions={
          <>
            {other}
            <GoButton className="qlmr-btn" to="/">
              Back to Home
            </GoButton>
          </>
        }
      >
        {title}
      </SectionHeading>
      <OwnList {...list} />
    </main>
  );
}

function OwnList<T>(props: OwnListProps<T>) {
  const { items, isLoading, load, loading, empty, withoutProfile = empty, children } = props;
  const playerId = useOwnPlayerId();
  const isProfileLoading = useProfileStore((store) => store.isLoading);
  const error = useReplayStore((store) => store.error);
  useEffect(() => {
    if (playerId) void load(playerId);
  }, [playerId, load]);

  if (!playerId) return isProfileLoading ? <LoadingLine>{loading}</LoadingLine> : withoutProfile;
  return (
    <LoadedList
      // While an empty list is reloaded, show the loading state: it may no longer be empty.
      items={isLoading && items?.length === 0 ? null : items}
      hasFailed={error !== null}
      loading={<LoadingLine>{loading}</LoadingLine>}
      failed={<FailedState onRetry={() => void load(playerId)}>{error}</FailedState>}
      empty={empty}
    >
      {children}
    </LoadedList>
  );
}
