import { useNavigate } from 'react-router';
import type { LobbySummary } from '#shared/api/lobbies';
import { LongList } from '../../core/kit/layout/long-list';
import { lobbyPath } from './lobby-path';
import { LobbyRow } from './lobby-row';

/** With the gap below it. */
const ROW_HEIGHT = '6.5rem';

/** Lobbies to sit down in, of which there may be many. */
export function LobbyList({ lobbies }: { lobbies: readonly LobbySummary[] }) {
  const navigate = useNavigate();
  return (
    <LongList items={lobbies} rowHeight={ROW_HEIGHT}>
      {(lobby) => <LobbyRow key={lobby.code} lobby={lobby} onJoin={(code) => navigate(lobbyPath(code))} />}
    </LongList>
  );
}
