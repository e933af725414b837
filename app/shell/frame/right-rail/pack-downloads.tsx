/*
 * Lists the pack downloads in progress. usePackDownloads turns the store's pairs of pack ID and
 * progress into labelled entries, and packDownloadText words each one; both are exported, so
 * another view can show the same downloads.
 */
import { GAME_SHORT_NAMES } from '../../../content/games/game-names';
import { gameTypeForPackId } from '../../../content/games/game-packs';
import { usePackStore } from '../../../content/packs/pack-store';
import { Spinner } from '../../../core/kit/notices/spinner';
import './pack-downloads.css';

interface PackDownload {
  packId: string;
  /** In percent. 0 until the total size is known. */
  progress: number;
  label: string;
}

export function usePackDownloads(): PackDownload[] {
  const downloading = usePackStore((store) => store.downloading);
  // The array is built outside the selector, because a selector that returned a new array each
  // time would look like a change on each read.
  return Array.from(downloading, ([packId, progress]) => {
    const gameType = gameTypeForPackId(packId);
    // A pack without a known game is shown by its ID.
    return { packId, progress, label: gameType ? GAME_SHORT_NAMES[gameType] : packId };
  });
}

export function packDownloadText({ label, progress }: PackDownload): string {
  // A progress of 45 gives "Downloading X 45%", and 0 gives "Downloading X...".
  return progress > 0 ? `Downloading ${label} ${progress}%` : `Downloading ${label}...`;
}

export function PackDownloads() {
  const downloads = usePackDownloads();
  if (downloads.length === 0) return null;
  return (
    <ul className="qlmr-downloads">
      {downloads.map((download) => (
        <li key={download.packId}>
          <Spinner />
          {packDownloadText(download)}
        </li>
      ))}
    </ul>
  );
}
