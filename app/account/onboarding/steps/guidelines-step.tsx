/*
 * Shows the community rules as a list of cards, followed by a hint on how to report a player. The
 * cards come from a constant list and are drawn in its order by TopicCard, which puts each icon
 * into a LineIcon and hands the colour to the stylesheet as --tone. The step takes no props and
 * reports nothing to the wizard.
 */
import { APP_ICONS } from '../../../core/kit/icons/app-icons';
import { HintBox } from './hint-box';
import { OnboardingStepHeader } from './onboarding-step-header';
import { type Topic, TopicCard } from './topic-card';
import { CAMERA_ICON, FLAG_ICON, PULSE_ICON, SMILE_ICON } from './topic-icons';

/**
 * Each title is also the React key of its card, so titles must be unique. A colour is a reference
 * to a CSS variable, and an icon is only the content of a LineIcon, not a whole icon.
 */
const COMMUNITY_GUIDELINES: readonly Topic[] = [
  {
    title: 'Be Respectful',
    description:
      'Treat every player with courtesy. We are all here to enjoy the games we love with our physical collections.',
    color: 'var(--magenta)',
    icon: APP_ICONS.heart,
  },
  {
    title: '18+ Only',
    description:
      'Quillmoor is for adults only. You must be 18 years or older to create an account and participate.',
    color: 'var(--orange)',
    icon: APP_ICONS.lock,
  },
  {
    title: 'Keep It Clean on Camera',
    description:
      'No drug use, no exposing yourself, and no inappropriate content of any kind visible on camera. Ever.',
    color: 'var(--cyan)',
    icon: CAMERA_ICON,
  },
  {
    title: 'Zero Tolerance',
    description:
      'No sexual comments, no harassment, no hate speech, and no political discussions. Violations result in permanent bans.',
    color: 'var(--red)',
    icon: APP_ICONS.shield,
  },
  {
    title: 'Health Tracking Only',
    description:
      'Quillmoor tracks health, life totals, and game state only. All rules, abilities, and game mechanics must be handled with your physical game.',
    color: 'var(--green)',
    icon: PULSE_ICON,
  },
  {
    title: 'Good Vibes Only',
    description:
      'This is a community of passionate collectors and players. Be a good sport — win or lose, keep it fun for everyone.',
    color: 'var(--gold)',
    icon: SMILE_ICON,
  },
];

/**
 * Passes no tag, so the cards carry no number, unlike those of MatchmakingStep. Shop owners see
 * this step last; players go on to the consent.
 */
export function GuidelinesStep() {
  return (
    <>
      <OnboardingStepHeader title="Be Nice. Be Cool. Be Respectful.">
        Quillmoor is built for passionate players. Keep it fun for everyone.
      </OnboardingStepHeader>
      <ul className="qlmr-topics">
        {COMMUNITY_GUIDELINES.map((guideline) => (
          <TopicCard key={guideline.title} topic={guideline} />
        ))}
      </ul>
      <HintBox icon={FLAG_ICON} title="How to Report a Player">
        During or after any game, click the <strong>Report Player</strong> button on your opponent's profile
        card. Select a reason and submit. Our moderation team reviews all reports. Confirmed violations result
        in temporary or permanent bans.
      </HintBox>
    </>
  );
}
