import { buffer } from 'node:stream/consumers';
import { fileURLToPath } from 'node:url';
import { ZipFile } from 'yazl';

/** By their paths in the pack: the place of a picture on disk, a text, or what is to be written as JSON. */
export type PackFiles = Readonly<Record<string, URL | string | object>>;

export async function zip(files: PackFiles): Promise<Buffer> {
  const archive = new ZipFile();
  for (const [path, content] of Object.entries(files)) {
    if (content instanceof URL) archive.addFile(fileURLToPath(content), path, { compress: false });
    else archive.addBuffer(Buffer.from(textOf(content)), path);
  }
  archive.end();
  return buffer(archive.outputStream);
}

function textOf(content: string | object): string {
  return typeof content === 'string' ? content : JSON.stringify(content);
}
