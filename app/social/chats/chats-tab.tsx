import { useLocation } from 'react-router';
import { parseSocialChatsPath } from '../social-routes';
import { ChatList } from './chat-list';

/** The tab for chats. The address determines which one is open. */
export function ChatsTab() {
  const { id, creating } = parseSocialChatsPath(useLocation().pathname);
  return <ChatList selectedId={id} creating={creating} />;
}
