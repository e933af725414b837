import { useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';
import { useNavigate } from 'react-router';
import { type LobbyChatMessage, type LobbyVisit, visitLobby } from './lobby-visit';

/** Joins the lobby while the page is open. Returns its chat messages and the last refusal. */
export function useLobbyVisit(code: string) {
  const navigate = useNavigate();
  const [messages, setMessages] = useState<readonly LobbyChatMessage[]>([]);
  const [chatError, setChatError] = useState<string | null>(null);
  const [refusal, setRefusal] = useState<string | null>(null);
  const visit = useRef<LobbyVisit>(null);
  // Replace the lobby in the history: going back to it would leave the draft and end it for everybody.
  const leadTo = useEffectEvent((path: string) => void navigate(path, { replace: true }));

  useEffect(() => {
    const begun = visitLobby(code, {
      navigate: (path) => leadTo(path),
      onMessage: (message) => setMessages((said) => [...said, message]),
      onChatError: setChatError,
      onRefusal: setRefusal,
    });
    visit.current = begun;
    return () => begun.end();
  }, [code]);

  return {
    messages,
    chatError,
    clearChatError: () => setChatError(null),
    refusal,
    clearRefusal: () => setRefusal(null),
    goToDraft: useCallback(() => visit.current?.goToDraft(), []),
  };
}
