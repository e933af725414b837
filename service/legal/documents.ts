/*
 * Holds the texts of the legal documents as plain data, apart from the code that turns them into
 * HTML. Each document has a title and sections, each section a heading and paragraphs, and the key
 * of a document is the name by which it is looked up. A shorter summary refers back to the
 * sections by their numbers, so the two have to be changed together.
 */
import { ACCOUNT_RESTORE_DAYS } from '#shared/account/deletion';
import type { ShopBillingDoc } from '#shared/account/legal';
import type { LegalDocumentKey, LegalPoint } from '#shared/api/legal';

/**
 * A ready-made text rather than a Date. Nothing derives it, so editing the documents or changing
 * the version of the terms leaves it as it is.
 */
export const EFFECTIVE_DATE = 'March 2, 2026';

/**
 * The order of sections and paragraphs in the arrays is the order on the page.
 */
interface Section {
  /**
   * Includes the section's number as part of the text. Inserting a section means renumbering the
   * headings after it by hand.
   */
  heading: string;
  paragraphs: readonly string[];
}

/**
 * Within this module the name hides the DOM's global type Document.
 */
interface Document {
  title: string;
  sections: readonly Section[];
}

/**
 * The record type covers both unions of keys, so a missing document or an unknown key fails to
 * compile. ACCOUNT_RESTORE_DAYS is filled into the terms and the privacy policy when the module
 * loads, so both name the same number of days.
 */
export const LEGAL_DOCUMENTS: Readonly<Record<LegalDocumentKey | ShopBillingDoc, Document>> = {
  terms: {
    title: 'Terms of Service & EULA',
    sections: [
      {
        heading: '1. What this is',
        paragraphs: [
          'Quillmoor connects people who play tabletop games with each other over webcams. You bring the game: everybody at the table needs their own official copy.',
          'This text comes from the local service that developers use. It binds nobody to anything.',
        ],
      },
      {
        heading: '2. Your account',
        paragraphs: [
          'You must be 13 or older to have an account, and 18 or older to play over a webcam. Keep your password to yourself: what happens under your name counts as done by you.',
          `You can delete your account whenever you like. You have ${ACCOUNT_RESTORE_DAYS} days to change your mind.`,
        ],
      },
      {
        heading: '3. At the table',
        paragraphs: [
          'Play fair, lose with grace and win with more of it. Harassment, hate, cheating and anything indecent on camera get you removed.',
          'Keep your play area in the picture, and nothing in it that you would not want a stranger to see.',
        ],
      },
      {
        heading: '4. What we can’t promise',
        paragraphs: [
          'Connections drop, and dice roll off tables. We mend what we can, but we don’t owe you a match that was lost to either.',
        ],
      },
    ],
  },
  privacy: {
    title: 'Privacy Policy',
    sections: [
      {
        heading: '1. What we keep',
        paragraphs: [
          'Your name, email address and date of birth; your postal code if you give us one; your matches, messages and posts.',
        ],
      },
      {
        heading: '2. What others see',
        paragraphs: [
          'Your name, your picture and what you write on your profile. Never your email address, your date of birth or your postal code.',
          'Your decks and your collection stay yours alone until you choose to show them.',
        ],
      },
      {
        heading: '3. Cameras',
        paragraphs: [
          'Video goes straight from player to player. Captures for your safety stay encrypted on your own device unless somebody reports the match.',
        ],
      },
      {
        heading: '4. When you leave',
        paragraphs: [
          `${ACCOUNT_RESTORE_DAYS} days after you delete your account its data is erased. Results stay in the history of those you played, without your name.`,
        ],
      },
    ],
  },
  'store-subscription': {
    title: 'Store Subscription Terms',
    sections: [
      {
        heading: '1. Players pay the shop',
        paragraphs: [
          'What players pay for entry goes to the shop, which holds the event that they paid for or gives the money back.',
        ],
      },
      {
        heading: '2. The shop pays us',
        paragraphs: ['A small fee for each paying player, once a month for those who paid in cash.'],
      },
    ],
  },
  advertiser: {
    title: 'Advertiser Terms',
    sections: [
      {
        heading: '1. What may be shown',
        paragraphs: [
          'Pictures that are yours, or that you may use, and that nobody minds seeing in a shop full of families.',
        ],
      },
      {
        heading: '2. Who answers for it',
        paragraphs: ['The shop on whose screens an ad is shown.'],
      },
    ],
  },
};

/**
 * Nothing ties covers to the documents: "Privacy Policy, section 3" means the heading "3. Cameras"
 * only by agreement. The ages 13 and 18 are likewise written both here and in section 2 of the
 * terms, and must be kept equal by hand.
 */
export const SUMMARY: readonly LegalPoint[] = [
  {
    title: 'Bring your own game',
    plain: 'We connect the cameras. The cards, dice and boards are yours.',
    covers: 'Terms, section 1',
  },
  {
    title: 'Old enough to play',
    plain: '13 for an account, 18 for webcam play.',
    covers: 'Terms, section 2',
  },
  {
    title: 'Be good company',
    plain: 'No harassment, no cheating, nothing indecent on camera.',
    covers: 'Terms, section 3',
  },
  {
    title: 'Your data stays small',
    plain: 'We keep what a match needs and show others only your name, picture and profile.',
    covers: 'Privacy Policy, sections 1 and 2',
  },
  {
    title: 'Captures are sealed',
    plain: 'They stay on your device unless a match is reported.',
    covers: 'Privacy Policy, section 3',
  },
];
