/*
 * Checks validateSupportTicket against whole error objects, so a case also fails when an
 * unexpected field gets an error. Empty drafts show what is required of guests and of others, and
 * the limits are tried by changing one field of a valid draft.
 */
import { expect, test } from 'vitest';
import { EMPTY_DRAFT, type SupportTicketDraft, validateSupportTicket } from './ticket-draft';

const MIB = 1024 * 1024;
/**
 * Valid for guests too, so each error below comes from the one changed field.
 */
const GOOD: SupportTicketDraft = {
  ...EMPTY_DRAFT,
  category: 'bug',
  subject: 'Dice',
  body: 'They roll off.',
  contactEmail: 'ada@example.com',
};

const picture = (type: string, size: number) => new File([new Uint8Array(size)], 'shot', { type });

test('an empty draft has an error for each required field', () => {
  const forEverybody = {
    category: 'Pick a category.',
    subject: 'Add a subject.',
    body: 'Describe the problem.',
  };
  expect(validateSupportTicket(EMPTY_DRAFT, false)).toEqual(forEverybody);
  expect(validateSupportTicket(EMPTY_DRAFT, true)).toEqual({
    ...forEverybody,
    contactEmail: 'Add a contact email so we can reply.',
  });
});

// The first subject has 102 characters but 100 once trimmed, so it passes. The screenshot limit is
// inclusive as well: exactly 5 MiB passes, one byte more doesn't.
test.each<[Partial<SupportTicketDraft>, object]>([
  [{ subject: ` ${'x'.repeat(100)} ` }, {}],
  [{ subject: 'x'.repeat(101) }, { subject: 'Subject is at most 100 characters.' }],
  [{ body: 'x'.repeat(4001) }, { body: 'Message is at most 4000 characters.' }],
  [{ contactEmail: 'ada@example' }, { contactEmail: 'Enter a valid email address.' }],
  [{ screenshot: picture('image/png', 5 * MIB) }, {}],
  [{ screenshot: picture('image/png', 5 * MIB + 1) }, { screenshot: 'Screenshot must be 5 MB or smaller.' }],
  [{ screenshot: picture('image/gif', 1) }, { screenshot: 'Screenshot must be a PNG, JPEG or WebP.' }],
])('limits, case %#', (changes, errors) => {
  expect(validateSupportTicket({ ...GOOD, ...changes }, true)).toEqual(errors);
});
