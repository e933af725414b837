import { buffer } from 'node:stream/consumers';
import { fileURLToPath } from 'node:url';
import { ZipFile } from 'yazl';

/** Path in the pack → its content: a URL for a file to copy, a text, or an object that is written as JSON. */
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
