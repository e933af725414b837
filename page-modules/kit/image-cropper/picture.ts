import type { Size, SourceRect } from './framing';
import PictureWorker from './picture-worker?worker&inline';

export interface OpenedPicture extends Size {
  /** The whole picture, scaled down for display. */
  preview: Blob;
}

export interface Cut extends Size {
  rect: SourceRect;
}

export interface Picture extends Size {
  /** Object URL of the preview. */
  address: string;
  /** Returns a section of the picture, scaled to the given size. */
  cut(cut: Cut): Promise<Blob>;
}

export interface PictureFile {
  /** Rejects if the file isn't a picture. */
  open(): Promise<Picture>;
  close(): void;
}

/** Decodes a picture in a worker: decoding, scaling and encoding a large photo would freeze the page. */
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
