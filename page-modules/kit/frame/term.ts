import { recordOf } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import { GLOSSARY } from '#shared/organizer/glossary';
import { library } from './libraries';

/** What the host calls a thing, or else our own word for it. */
export function term(name: keyof typeof GLOSSARY): string {
  return textOf(recordOf(library('copy').GLOSSARY)[name]) || GLOSSARY[name];
}
