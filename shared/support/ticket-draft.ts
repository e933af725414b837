/*
 * Defines a support ticket as the user fills it in, with its categories, limits and empty state,
 * and validates it. Each field yields a message or null, and only the messages are returned, so an
 * empty object means that the draft can be sent. Nothing is trimmed in the draft itself.
 */
import { EMAIL_MAX, validateEmail } from '#shared/account/signup-fields';

export const SUPPORT_CATEGORIES = [
  { id: 'account', label: 'Account' },
  { id: 'billing', label: 'Billing' },
  { id: 'store', label: 'Store' },
  { id: 'bug', label: 'Bug report' },
  { id: 'safety', label: 'Safety' },
  { id: 'other', label: 'Other' },
] as const;

export const SUPPORT_LIMITS = {
  subject: 100,
  body: 4000,
  contactEmail: EMAIL_MAX,
  screenshotBytes: 5 * 1024 * 1024,
  screenshotTypes: ['image/png', 'image/jpeg', 'image/webp'],
} as const;

/**
 * The only parts of a picture that validation needs; a browser's File fits.
 */
interface Screenshot {
  type: string;
  size: number;
}

export interface SupportTicketDraft<Shot extends Screenshot = Screenshot> {
  /** "" until the user has chosen one. */
  category: string;
  subject: string;
  body: string;
  /** Only for guests: the address for the reply. */
  contactEmail: string;
  screenshot: Shot | null;
}

/**
 * With never, the screenshot can only be null, so this fits a draft of whatever screenshot type.
 */
export const EMPTY_DRAFT: SupportTicketDraft<never> = {
  category: '',
  subject: '',
  body: '',
  contactEmail: '',
  screenshot: null,
};

export type TicketErrors = Partial<Record<keyof SupportTicketDraft, string>>;

/** One message for each invalid field. */
export function validateSupportTicket(draft: SupportTicketDraft, guest: boolean): TicketErrors {
  // The keys must be those of the draft, as they become the keys of the errors. The contact email
  // is ignored unless the user is a guest.
  const messages = {
    category: SUPPORT_CATEGORIES.some(({ id }) => id === draft.category) ? null : 'Pick a category.',
    subject: textError(draft.subject, 'Add a subject.', 'Subject', SUPPORT_LIMITS.subject),
    body: textError(draft.body, 'Describe the problem.', 'Message', SUPPORT_LIMITS.body),
    contactEmail: guest ? contactError(draft.contactEmail) : null,
    screenshot: draft.screenshot && screenshotError(draft.screenshot),
  };
  return Object.fromEntries(Object.entries(messages).filter(([, message]) => message));
}

function textError(text: string, whenEmpty: string, name: string, limit: number): string | null {
  // Counts without the spaces at both ends, so text of spaces alone is empty. It counts UTF-16
  // units: most emoji take two or more.
  const { length } = text.trim();
  if (length === 0) return whenEmpty;
  return length <= limit ? null : `${name} is at most ${limit} characters.`;
}

function contactError(email: string): string | null {
  return email.trim() ? validateEmail(email) : 'Add a contact email so we can reply.';
}

function screenshotError({ type, size }: Screenshot): string | null {
  // Widened to strings, because includes on the literal types wouldn't accept an arbitrary type.
  const types: readonly string[] = SUPPORT_LIMITS.screenshotTypes;
  // The type goes first: a GIF that is also too big gets only this message.
  if (!types.includes(type)) return 'Screenshot must be a PNG, JPEG or WebP.';
  return size <= SUPPORT_LIMITS.screenshotBytes ? null : 'Screenshot must be 5 MB or smaller.';
}
