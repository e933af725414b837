import { isOneOf } from '#shared/lib/records';

/** The reasons for reporting a chat message. */
export const REPORT_REASONS = ['harassment', 'hate', 'spam', 'sexual', 'scam_link', 'other'] as const;

export type ReportReason = (typeof REPORT_REASONS)[number];

export const REPORT_REASON_LABELS: Readonly<Record<ReportReason, string>> = {
  harassment: 'Harassment',
  hate: 'Hate speech',
  spam: 'Spam',
  sexual: 'Sexual content',
  scam_link: 'Scam / harmful link',
  other: 'Other',
};

/** Maximum length of the text in a report. */
export const REPORT_DETAILS_MAX = 500;

/** The reasons for reporting a player from a match. */
export const REPORT_CATEGORIES = [
  'harassment',
  'cheating',
  'inappropriate_content',
  'camera_areas',
  'other',
] as const;

export type ReportCategory = (typeof REPORT_CATEGORIES)[number];

export const REPORT_CATEGORY_LABELS: Readonly<Record<ReportCategory, string>> = {
  harassment: 'Harassment',
  cheating: 'Cheating',
  inappropriate_content: 'Inappropriate Content',
  camera_areas: 'Required areas not on camera',
  other: 'Other',
};

export function isReportCategory(value: unknown): value is ReportCategory {
  return isOneOf(REPORT_CATEGORIES, value);
}

/** The text for an error code of the service. */
export function reportBlockedMessage(code?: unknown): string {
  return code === 'ACCOUNT_TOO_NEW' ? 'Accounts can report after 7 days.' : 'Verify your email to report.';
}
