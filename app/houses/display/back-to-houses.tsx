import { GoButton } from '../../core/kit/buttons/go-button';
import { socialHref } from '../../social/social-routes';

/** The way to where all houses are listed. */
export function BackToHouses({ children = '← Houses' }: { children?: string }) {
  return (
    <GoButton className="qlmr-btn qlmr-btn--ghost qlmr-btn--sm" to={socialHref({ tab: 'houses' })}>
      {children}
    </GoButton>
  );
}
