import { Link } from 'react-router';
import { EmptyState } from '../../core/kit/notices/empty-state';

/** Shown instead of heroes if their pack isn't installed. */
export function InstallHeroesNotice({ children }: { children: string }) {
  return (
    <EmptyState
      icon="+"
      action={
        <Link className="qlmr-btn qlmr-btn--primary" to="/game-library">
          Install a game pack
        </Link>
      }
    >
      {children}
    </EmptyState>
  );
}
