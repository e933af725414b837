import { createHash, createPublicKey, verify } from 'node:crypto';
import { type InstalledVersions, isNewer, isVersion } from './installed-versions';

export interface UpdateSource {
  /** URL of a JSON document that describes the newest version; see `Offer`. */
  feed: string;
  /** The publisher's Ed25519 key in SPKI format, as base64. */
  publicKey: string;
}

interface Offer {
  version: string;
  /** URL of the zip archive; may be relative to the feed. */
  archive: string;
  /** SHA-512 of the archive in lower-case hexadecimal digits. */
  sha512: string;
  /** The publisher's signature of `signedText`, as base64. */
  signature: string;
}

const OFFER_FIELDS = ['version', 'archive', 'sha512', 'signature'] as const satisfies (keyof Offer)[];

/** Contains the version, so that an old archive can't be offered as a new version. */
export function signedText(version: string, sha512: string): Buffer {
  return Buffer.from(`${version}\n${sha512}`);
}

export interface UpdateListener {
  checking(): void;
  available(version: string): void;
  notAvailable(): void;
  progress(percent: number): void;
  downloaded(version: string): void;
  failed(error: unknown): void;
}

export interface UpdateOptions {
  source: UpdateSource | null;
  running: string;
  versions: InstalledVersions;
  unpack(archive: Uint8Array, dir: string): Promise<void>;
}

export interface UpdateService {
  /**
   * Resolves when it is known whether there is a newer version. That version is then downloaded in the background and
   * used from the next start.
   */
  check(): Promise<void>;
}

function isOffer(value: unknown): value is Offer {
  const offer = value as Partial<Record<string, unknown>> | null;
  return OFFER_FIELDS.every((field) => typeof offer?.[field] === 'string');
}

/** Short, because the feed is small and the user may be waiting. */
const FEED_TIMEOUT_MS = 15_000;

async function fetchOk(url: string | URL, options?: RequestInit): Promise<Response> {
  const response = await fetch(url, options).catch((cause) => {
    throw new Error('The update server cannot be reached', { cause });
  });
  if (!response.ok) throw new Error(`The update server answered ${response.status}`);
  return response;
}

async function fetchOffer({ feed, publicKey }: UpdateSource): Promise<Offer> {
  const response = await fetchOk(feed, { signal: AbortSignal.timeout(FEED_TIMEOUT_MS) });
  const offer: unknown = await response.json();
  if (!isOffer(offer) || !isVersion(offer.version)) throw new Error('The update feed is not valid');
  const key = createPublicKey({ key: Buffer.from(publicKey, 'base64'), format: 'der', type: 'spki' });
  const text = signedText(offer.version, offer.sha512);
  if (!verify(null, text, key, Buffer.from(offer.signature, 'base64'))) {
    throw new Error('The update is not signed by its publisher');
  }
  return { ...offer, archive: new URL(offer.archive, feed).href };
}

async function fetchArchive(
  { archive, sha512 }: Offer,
  onProgress: (percent: number) => void,
): Promise<Uint8Array> {
  const response = await fetchOk(archive);
  const size = Number(response.headers.get('content-length'));
  const chunks: Uint8Array[] = [];
  let received = 0;
  for await (const chunk of response.body ?? []) {
    chunks.push(chunk);
    received += chunk.length;
    if (size > 0) onProgress((received / size) * 100);
  }
  const bytes = Buffer.concat(chunks);
  if (createHash('sha512').update(bytes).digest('hex') !== sha512) {
    throw new Error('The downloaded update is damaged');
  }
  return bytes;
}

/** Call this only after the running version has shown its window: it marks that version as working. */
export function createUpdateService(
  { source, running, versions, unpack }: UpdateOptions,
  listener: UpdateListener,
): UpdateService {
  let download: Promise<void> | null = null;
  versions.keep(running);

  async function install(offer: Offer): Promise<void> {
    const archive = await fetchArchive(offer, listener.progress);
    await versions.add(offer.version, (dir) => unpack(archive, dir));
    listener.downloaded(offer.version);
  }

  async function lookForUpdate(): Promise<void> {
    listener.checking();
    if (source === null) throw new Error('This installation has no update address');
    const offer = await fetchOffer(source);
    const state = versions.state(offer.version);
    if (!isNewer(offer.version, running) || state === 'failed') return listener.notAvailable();
    listener.available(offer.version);
    if (state === 'ready') return listener.downloaded(offer.version);
    download ??= install(offer)
      .catch(listener.failed)
      .finally(() => {
        download = null;
      });
  }

  return {
    async check() {
      if (download !== null) return;
      try {
        await lookForUpdate();
      } catch (error) {
        listener.failed(error);
        throw error;
      }
    },
  };
}
