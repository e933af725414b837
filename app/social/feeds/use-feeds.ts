import { useEffect, useState } from 'react';
import type { FeedChannel } from '#shared/api/feeds';
import { latestRequest } from '../../core/async/latest-request';
import { listFeeds } from './feed-requests';

interface FeedList {
  /** Null until loaded. */
  feeds: readonly FeedChannel[] | null;
  error: string | null;
}

/** The feeds that the viewer can see. If `reload` fails, the loaded ones are kept. */
export function useFeeds(): FeedList & { reload: () => Promise<void> } {
  const [list, setList] = useState<FeedList>({ feeds: null, error: null });
  const [reload] = useState(() => {
    const loads = latestRequest();
    return async () => {
      const isNewest = loads.begin();
      const result = await listFeeds();
      if (!isNewest()) return;
      setList(({ feeds }) =>
        result.ok ? { feeds: result.feeds, error: null } : { feeds: feeds ?? [], error: result.error },
      );
    };
  });
  useEffect(() => void reload(), [reload]);
  return { ...list, reload };
}
