import { useNavigate } from 'react-router';
import { useAuthStore } from '../../core/session/auth-store';

/** Signs out and leaves the next player at the start, not where this one was. */
export function useSignOut(): () => void {
  const navigate = useNavigate();
  return () => {
    useAuthStore.getState().logout();
    navigate('/');
  };
}
