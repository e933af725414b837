import { useLocation } from 'react-router';
import { parseSocialChatsPath } from '../social-routes';
import { ChatList } from './chat-list';

/** The chats of the social hub, as its address has them. */
export function ChatsTab() {
  const { id, creating } = parseSocialChatsPath(useLocation().pathname);
  return <ChatList selectedId={id} creating={creating} />;
}
