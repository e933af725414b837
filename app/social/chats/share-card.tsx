/*
 * Draws something shared in a message as a small card that leads to it. A card of the kind
 * "scrollwick" opens the rules panel in place, and every other kind goes by a link built from its
 * kind and id. Both ways share the same face of picture, label and title. If no target comes of
 * the id, the card is still drawn, but as a plain span that can't be clicked.
 */
import type { ReactNode } from 'react';
import { Link } from 'react-router';
import type { MessageShareCard } from '#shared/chat/segments';
import { shareLinkHref } from '#shared/chat/shares';
import { ownValue } from '#shared/lib/records';
import { parseRulesRef } from '#shared/rules/rules-site';
import { useOpenRulesPanel } from '../../content/rules/panel/rules-panel-store';
import { serverUploadUrl } from '../../core/api/media-url';
import { openBeside } from '../../core/device/open-beside';
import { Icon } from '../../core/kit/icons/icon';
import './share-card.css';

interface KindLook {
  label: string;
  icon: string;
}

/**
 * The keys are the kinds of shares, and the icons are names for the Icon component.
 */
const LOOKS: Readonly<Record<string, KindLook>> = {
  lobby: { label: 'Lobby', icon: 'dice' },
  event: { label: 'Event', icon: 'calendar' },
  shop: { label: 'Shop', icon: 'house' },
  house: { label: 'House', icon: 'shield' },
  player: { label: 'Player', icon: 'users' },
  leaderboard: { label: 'Leaderboard', icon: 'trophy' },
  scrollwick: { label: 'Rules', icon: 'badge' },
};

const UNKNOWN: KindLook = { label: 'Share', icon: 'more' };

interface ShareCardProps {
  card: MessageShareCard;
  /** The player must stay on this screen, e.g. at a table. The link opens in a new window then. */
  liveSession?: boolean;
}

/** Something shared in a message, with a link to it. */
export function ShareCard({ card, liveSession = false }: ShareCardProps) {
  if (card.kind === 'scrollwick') return <RulesShareCard card={card} />;
  return <LinkShareCard card={card} liveSession={liveSession} />;
}

function RulesShareCard({ card }: { card: MessageShareCard }) {
  // The hook must stay above the early return below, because React needs the same hooks in the
  // same order on each render.
  const open = useOpenRulesPanel();
  const target = parseRulesRef(card.id);
  const face = <Face card={card} />;
  if (!target) return <span className="qlmr-share-card">{face}</span>;
  return (
    <button
      type="button"
      className="qlmr-share-card"
      title="Open in the rules panel"
      onClick={() => open(target)}
    >
      {face}
    </button>
  );
}

function LinkShareCard({ card, liveSession }: Required<ShareCardProps>) {
  const href = shareLinkHref(card.kind, card.id);
  const picture = serverUploadUrl(card.imageUrl);
  // Without a picture, a falsy value is passed on and Face shows the icon of the kind instead.
  const face = <Face card={card} picture={picture && <img src={picture} alt="" />} />;
  // Routes of the client start with "#".
  if (!href.startsWith('#')) return <span className="qlmr-share-card">{face}</span>;
  // "#/social" becomes "/social": the router and openBeside both get the path without its "#".
  const path = href.slice(1);
  if (liveSession) {
    return (
      <button type="button" className="qlmr-share-card" onClick={() => openBeside(path)}>
        {face}
      </button>
    );
  }
  return (
    <Link className="qlmr-share-card" to={path}>
      {face}
    </Link>
  );
}

function Face({ card: { kind, title, subtitle }, picture }: { card: MessageShareCard; picture?: ReactNode }) {
  // Only the table's own entries count. A kind such as "toString" finds nothing inherited from
  // Object and gets the look of UNKNOWN.
  const { label, icon } = ownValue(LOOKS, kind) ?? UNKNOWN;
  return (
    <>
      <span className="qlmr-share-card__picture">{picture || <Icon name={icon} />}</span>
      <span className="qlmr-share-card__text">
        <small>{label}</small>
        <strong>{title}</strong>
        {subtitle && <span>{subtitle}</span>}
      </span>
    </>
  );
}
