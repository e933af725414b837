import type { Size, SourceRect } from './framing';
import PictureWorker from './picture-worker?worker&inline';

export interface OpenedPicture extends Size {
  /** All of it, no larger than it is ever shown. */
  preview: Blob;
}

export interface Cut extends Size {
  rect: SourceRect;
}

export interface Picture extends Size {
  /** The address of a picture that shows all of it. */
  address: string;
  /** A part of it as a picture of its own, in the size that is asked for. */
  cut(cut: Cut): Promise<Blob>;
}

export interface PictureFile {
  /** Rejects when the file holds no picture. */
  open(): Promise<Picture>;
  close(): void;
}

/**
 * Reads a picture apart from the page: to decode, scale and encode a large photo takes longer than the page may stand
 * still.
 */
export function pictureFile(file: Blob): PictureFile {
  const worker = new PictureWorker();
  let address = '';

  const ask = <Answer>(question: Blob | Cut) =>
    new Promise<Answer>((resolve, reject) => {
      const fail = () => reject(new Error('The picture could not be read'));
      worker.onerror = fail;
      worker.onmessage = ({ data }: MessageEvent<Answer | null>) => (data ? resolve(data) : fail());
      worker.postMessage(question);
    });

  return {
    async open() {
      const { width, height, preview } = await ask<OpenedPicture>(file);
      address = URL.createObjectURL(preview);
      return { width, height, address, cut: (cut) => ask<Blob>(cut) };
    },
    close() {
      worker.terminate();
      URL.revokeObjectURL(address);
    },
  };
}
