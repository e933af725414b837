/*
 * Explains in numbered cards how an online match runs, from the queue to the statistics
 * afterwards. The cards are built from a constant list through TopicCard, and their numbers come
 * from the position in that list. The step only informs: it has no props and changes nothing in
 * the wizard.
 */
import { APP_ICONS } from '../../../core/kit/icons/app-icons';
import { OnboardingStepHeader } from './onboarding-step-header';
import { type Topic, TopicCard } from './topic-card';
import { CAMERA_ICON } from './topic-icons';

/**
 * The order matters: the entry at index 0 is tagged STEP 1, the next one STEP 2, so moving or
 * inserting an entry renumbers the cards. Titles must be unique, as they are the React keys.
 */
const MATCHMAKING_STEPS: readonly Topic[] = [
  {
    title: 'Find a Match',
    description:
      'Click "Quick Match" from the home screen. You\'ll be placed in a queue with other players looking for a game.',
    color: 'var(--orange)',
    icon: APP_ICONS.bolt,
  },
  {
    title: 'Character Selection (Dice Throne)',
    description:
      "For Dice Throne matches, you'll either Draft (ban & pick characters), Pick directly from your collection, or receive a Random assignment. Other games skip this step — bring your own deck.",
    color: 'var(--magenta)',
    icon: APP_ICONS.mask,
  },
  {
    title: 'Connect & Play',
    description:
      'Webcams connect peer-to-peer. Your opponent sees your board, you see theirs. Quillmoor tracks health, life totals, and game state while you play with your physical game.',
    color: 'var(--cyan)',
    icon: CAMERA_ICON,
  },
  {
    title: 'Post-Game',
    description:
      'After the match, view the game breakdown with stats, damage timelines, and graphs. Optionally save a replay to review later.',
    color: 'var(--green)',
    icon: APP_ICONS.chart,
  },
];

export function MatchmakingStep() {
  return (
    <>
      <OnboardingStepHeader title="Finding a Match">
        Here's how online matches work in Quillmoor.
      </OnboardingStepHeader>
      <ol className="qlmr-topics">
        {MATCHMAKING_STEPS.map((step, index) => (
          <TopicCard key={step.title} topic={step} tag={`STEP ${index + 1}`} />
        ))}
      </ol>
      <p className="qlmr-step__aside">
        You can also create custom lobbies and invite friends directly with a lobby code.
      </p>
    </>
  );
}
