/*
 * Lists the packs and sends their archives from memory. Both routes go through all, which starts
 * the build on the first request and then hands out the same promise, so requests that arrive
 * together share one build. release throws the result away, and the next request builds the packs
 * again with the new version.
 */
import type { OfferedPack } from '#shared/api/packs';
import { sessions } from '../../accounts/sessions';
import type { Ground } from '../../core/family';
import { Refusal } from '../../core/refusal';
import { type DownloadKind, sendArchive } from './downloads';
import { zip } from './pack-archive';
import { PUBLISHED_PACKS } from './published-packs';

/** The downloadable packs of the games, built when they are first requested. */
export function packs({ http, use }: Ground) {
  let downloads: DownloadKind | 'refused' = 'whole';
  let published: ReturnType<typeof publish> | undefined;
  /** Pack id → version, for packs that a test has updated. */
  const versions = new Map<string, string>();
  const all = () => (published ??= publish(versions));

  http.get('/api/packs', async (c) => c.json<OfferedPack[]>((await all()).map(({ offer }) => offer)));

  // Only the download asks for a member; the list above does without. An unknown id is refused
  // before the simulated outage is looked at, so it gives 404 even while downloads are refused.
  http.get('/api/packs/:id/download', use(sessions).member, async (c) => {
    const pack = (await all()).find(({ offer }) => offer.id === c.req.param('id'));
    if (!pack) throw new Refusal(404, 'There is no such pack.');
    if (downloads === 'refused') throw new Refusal(503, 'Packs can’t be downloaded right now.');
    return sendArchive(pack.archive, downloads);
  });

  return {
    /** Makes all following downloads behave like this. */
    setDownloads(kind: typeof downloads): void {
      downloads = kind;
    },

    release(id: string, version: string): void {
      // The versions are kept apart from the built packs, so earlier releases survive when the
      // packs are built again.
      versions.set(id, version);
      published = undefined;
    },
  };
}

function publish(versions: ReadonlyMap<string, string>) {
  return Promise.all(
    PUBLISHED_PACKS.map(async ({ files, ...pack }) => {
      const { id, name, gameType } = pack;
      const version = versions.get(id) ?? pack.version;
      // The manifest comes first and a pack's own files are spread after it, so a file with the
      // same path would replace it. The size can only be known once the archive is complete.
      const archive = await zip({ 'pack-manifest.json': { id, name, version, gameType }, ...files });
      return { archive, offer: { ...pack, version, size: archive.length, imagesSize: 0 } };
    }),
  );
}
