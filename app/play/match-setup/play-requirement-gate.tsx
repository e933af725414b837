/*
 * Explains one requirement that isn't met and offers the matching remedy. The kind selects both
 * the texts and the control: device and packs lead to another page, consent is asked for on the
 * spot, and email uses the button to resend the message. The gate doesn't check the requirement
 * itself, so the caller must decide when to show it and when to take it away.
 */
import { type ReactNode, useId } from 'react';
import { GoButton } from '../../core/kit/buttons/go-button';
import { Icon } from '../../core/kit/icons/icon';
import { Panel } from '../../core/kit/layout/panel';
import { ensureSafetyConsent } from '../../safety/consent/consent-store';
import { ResendButton } from './resend-button';
import './match-setup.css';

interface RequirementTexts {
  title: string;
  body: string;
  action: string;
  icon: string;
}

/**
 * The keys are the kinds that the gate accepts, because the type of its kind prop is derived from
 * them. With satisfies, each entry is checked for its four texts while the keys stay known; an
 * annotation with Record<string, …> would allow any string as a kind.
 */
const PLAY_REQUIREMENT_TEXTS = {
  device: {
    title: 'Device Setup Required',
    body: 'Quillmoor requires a webcam and microphone to play online matches. Your opponent needs to see your game board and hear you during play.',
    action: 'Camera Setup',
    icon: 'bolt',
  },
  packs: {
    title: 'No Game Packs Installed',
    body: 'Install a game pack to start finding matches and lobbies.',
    action: 'Install a Game Pack',
    icon: 'collection',
  },
  email: {
    title: 'Email Not Verified',
    body: 'Verify your email to play online. We sent you a link when you signed up; you can send it again.',
    action: 'Resend Verification Email',
    icon: 'badge',
  },
  consent: {
    title: 'Safety Capture Consent Needed',
    body: 'Webcam Play requires safety capture consent. You can also give consent any time in Settings > Privacy.',
    action: 'Review Consent',
    icon: 'shield',
  },
} as const satisfies Record<string, RequirementTexts>;

interface PlayRequirementGateProps {
  kind: keyof typeof PLAY_REQUIREMENT_TEXTS;
  /** The missing items in detail. */
  issues?: readonly string[];
  /**
   * The button "Re-check Devices" depends on this alone and not on the kind, so pass it only where
   * checking the devices makes sense.
   */
  onRecheck?: () => void;
  /**
   * Used only by the consent kind, and called only once ensureSafetyConsent has resolved to a
   * truthy value.
   */
  onGranted?: () => void;
}

/** Says what is missing before the player can start, with a button to fix it. */
export function PlayRequirementGate({ kind, issues = [], onRecheck, onGranted }: PlayRequirementGateProps) {
  const { title, body, action, icon } = PLAY_REQUIREMENT_TEXTS[kind];
  // The record type demands a control for each kind, so a new entry in the texts doesn't compile
  // without one here. All the elements are created in each render, but only the one for the
  // current kind is mounted.
  const go: Record<typeof kind, ReactNode> = {
    device: (
      <GoButton className="qlmr-btn qlmr-btn--primary" to="/settings/camera">
        {action}
      </GoButton>
    ),
    packs: (
      <GoButton className="qlmr-btn qlmr-btn--primary" to="/game-library">
        {action}
      </GoButton>
    ),
    consent: (
      <button
        type="button"
        className="qlmr-btn qlmr-btn--primary"
        onClick={async () => (await ensureSafetyConsent()) && onGranted?.()}
      >
        {action}
      </button>
    ),
    email: <ResendButton>{action}</ResendButton>,
  };
  // Names the section by its heading, with an id that stays unique if several gates are on the
  // page.
  const titleId = useId();
  return (
    <section aria-labelledby={titleId}>
      <Panel accent="arena">
        <div className="qlmr-requirement">
          <Icon name={icon} width="2rem" height="2rem" />
          <div>
            <p className="qlmr-panel__eyebrow">Getting Started</p>
            <h2 id={titleId} className="qlmr-panel__title">
              {title}
            </h2>
            <p>{body}</p>
            {issues.length > 0 && (
              <ul className="qlmr-requirement__issues">
                {issues.map((issue) => (
                  <li key={issue}>{issue}</li>
                ))}
              </ul>
            )}
          </div>
          <div className="qlmr-actions">
            {onRecheck && (
              <button type="button" className="qlmr-btn" onClick={() => onRecheck()}>
                Re-check Devices
              </button>
            )}
            {go[kind]}
          </div>
        </div>
      </Panel>
    </section>
  );
}
