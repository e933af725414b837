import type { MouseEvent } from 'react';
import { openExternalLink } from '../../core/device/desktop-bridge';
import { gameDisplayName, officialSiteUrl } from './game-lookups';

/** Leads to where the physical game is sold. It may stand inside something that reacts to clicks itself. */
export function OfficialStoreLink({ gameType }: { gameType: string }) {
  const url = officialSiteUrl(gameType);
  if (!url) return null;
  const text = `Find and buy official products on the ${gameDisplayName(gameType)} website`;
  const open = (event: MouseEvent) => {
    event.preventDefault();
    event.stopPropagation();
    openExternalLink(url);
  };
  return (
    <a
      href={url}
      target="_blank"
      rel="noopener noreferrer"
      aria-label={`${text} (opens in your browser)`}
      onClick={open}
    >
      {text} <span aria-hidden="true">↗</span>
    </a>
  );
}
