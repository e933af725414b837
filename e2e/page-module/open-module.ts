import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { build } from 'vite';
import { openPage } from '../windows';

/** Bundles a script of this folder, which mounts a page module, and runs it in an empty browser page. */
export async function openModule(file: string): Promise<Page> {
  const bundles = await build({
    configFile: false,
    logLevel: 'error',
    build: {
      write: false,
      minify: false,
      lib: { entry: join(import.meta.dirname, file), formats: ['iife'], name: 'fixture' },
    },
  });
  const files = [bundles].flat().flatMap((bundle) => ('output' in bundle ? bundle.output : []));
  const page = await openPage();
  await page.setContent('<!doctype html><html lang="en"><title>Page module</title></html>');
  for (const output of files) {
    if (output.type === 'chunk') await page.addScriptTag({ content: output.code });
    else await page.addStyleTag({ content: String(output.source) });
  }
  return page;
}
