import { recordOf } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import { GLOSSARY } from '#shared/organizer/glossary';
import { library } from './libraries';

/** The host's word for something, or our own by default. */
export function term(name: keyof typeof GLOSSARY): string {
  return textOf(recordOf(library('copy').GLOSSARY)[name]) || GLOSSARY[name];
}
