import type { MouseEvent } from 'react';
import { openExternalLink } from '../../core/device/desktop-bridge';
import { gameDisplayName, officialSiteUrl } from './game-lookups';

/** A link to the website that sells the physical game. Its clicks don't reach a surrounding element. */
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
