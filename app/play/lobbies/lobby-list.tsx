import { useNavigate } from 'react-router';
import type { LobbySummary } from '#shared/api/lobbies';
import { LongList } from '../../core/kit/layout/long-list';
import { lobbyPath } from './lobby-path';
import { LobbyRow } from './lobby-row';

/** Including the gap below the row. */
const ROW_HEIGHT = '6.5rem';

/** A list of lobbies to join. It may be long. */
export function LobbyList({ lobbies }: { lobbies: readonly LobbySummary[] }) {
  const navigate = useNavigate();
  return (
    <LongList items={lobbies} rowHeight={ROW_HEIGHT}>
      {(lobby) => <LobbyRow key={lobby.code} lobby={lobby} onJoin={(code) => navigate(lobbyPath(code))} />}
    </LongList>
  );
}
