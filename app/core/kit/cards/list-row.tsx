/*
 * Renders one row of a list: an optional date and picture, a title with details, and optional
 * content on the right. The three URLs are checked first, and the results decide whether there is
 * a picture and whether the title is a link within the client, a link to the outside or plain
 * text.
 */
import type { ReactNode } from 'react';
import { Link } from 'react-router';
import { safeHttpUrl, safeInternalPath } from '../../dom/safe-url';
import { hasContent } from '../has-content';
import { OutsideLink } from '../outside-link';
import '#modules/kit/pieces/list-row.css';

interface ListRowProps {
  /**
   * Texts that are ready to show; the row prints them unchanged, the month before the day.
   */
  date?: { month: string; day: string };
  /** The URL of a picture. */
  thumb?: string | null;
  title: ReactNode;
  meta?: ReactNode;
  badges?: ReactNode;
  right?: ReactNode;
  action?: ReactNode;
  /** A path of the client. Any other value is ignored. */
  to?: string | null;
  /** The URL of a web page, which opens in the player's own browser. */
  href?: string | null;
}

export function ListRow({ date, thumb, title, meta, badges, right, action, to, href }: ListRowProps) {
  const picture = safeHttpUrl(thumb);
  // A usable `to` wins over `href`. If `to` is refused, as `//events.example` is, the title falls
  // back to `href`, and to a plain `span` if that yields nothing either. From here on use the
  // checked results, not the props.
  const path = safeInternalPath(to);
  const address = safeHttpUrl(href);
  return (
    <div className="qlmr-listrow">
      {date && (
        <div className="qlmr-listrow__date">
          <span className="qlmr-listrow__date-m">{date.month}</span>
          <span className="qlmr-listrow__date-d">{date.day}</span>
        </div>
      )}
      {picture && <img className="qlmr-listrow__thumb" src={picture} alt="" loading="lazy" />}
      <div className="qlmr-listrow__meta">
        {path ? (
          <Link className="qlmr-listrow__title" to={path}>
            {title}
          </Link>
        ) : address ? (
          <OutsideLink className="qlmr-listrow__title" href={address}>
            {title}
          </OutsideLink>
        ) : (
          <span className="qlmr-listrow__title">{title}</span>
        )}
        {hasContent(meta) && <div className="qlmr-listrow__org">{meta}</div>}
        {hasContent(badges) && <div className="qlmr-listrow__badges">{badges}</div>}
      </div>
      {(hasContent(right) || hasContent(action)) && (
        <div className="qlmr-listrow__right">
          {right}
          {action}
        </div>
      )}
    </div>
  );
}
