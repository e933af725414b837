import { useEffect } from 'react';
import { NavigationType, useNavigate, useNavigationType } from 'react-router';
import { DraftServerEvents } from '#shared/api/drafts';
import { storedText } from '#shared/ui/device/stored-value';
import { handleEvents } from '../../core/realtime/handle-events';
import { getConnectedSocket } from '../../core/realtime/socket';

/** The lobby code of the draft on the screen. It outlasts an application that ends without leaving the draft. */
export const draftOnScreen = storedText('player', 'qlmr.draft');

/** Brings players back to the draft that the application ended in, if it still runs. */
export function useInterruptedDraft(): void {
  const navigate = useNavigate();
  // A window beside the draft may also come here, though not as its first screen.
  const isFirstScreen = useNavigationType() === NavigationType.Pop;
  useEffect(() => {
    const lobbyCode = isFirstScreen && draftOnScreen.read();
    if (!lobbyCode) return;
    draftOnScreen.clear();
    const socket = getConnectedSocket();
    socket.emit('draft:join', { lobbyCode });
    return handleEvents(
      socket,
      { draft_state_update: () => void navigate(`/draft/${encodeURIComponent(lobbyCode)}`) },
      DraftServerEvents,
    );
  }, [navigate, isFirstScreen]);
}
