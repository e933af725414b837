/** Captures only run if the player has accepted this version. Increase it whenever the text changes. */
export const SAFETY_CAPTURE_CONSENT_VERSION = '1';

/**
 * The text states concrete figures, and they are plain strings that don't read any constant.
 * "Roughly every minute", for example, corresponds to the 60,000 ms of `CAPTURE_INTERVAL_MS`, so
 * changing that interval makes the text untrue unless both change together, and neither the
 * compiler nor this object would notice. `as const` gives the fields literal, read-only types, but
 * it doesn't freeze the object at run time.
 */
export const SAFETY_CAPTURE_CONSENT = {
  title: 'Safety capture for Webcam Play',
  paragraphs: [
    'To help keep Webcam Play safe, Quillmoor captures an image of the match window roughly every minute while you play. The match window includes both players’ camera feeds.',
    'If you turn on a face cam, it is shown in the match window too, so captured frames include it.',
    'Captured frames are encrypted and stored on this device only. They are deleted automatically after 30 days, or up to 7 days later if the device was offline or a report involving the match is still being sent.',
    'Once frames have been sent for a report, they are kept with the report and cannot be deleted from this device or your account.',
    'Frames are uploaded only when a report is filed by or against you, so that a moderator can review it. We cannot decrypt frames on our servers.',
    'In-game chat is kept on our servers for 30 days.',
    'Report evidence is deleted when the report is closed, or after 90 days at the latest.',
    'Nothing collected from your games is ever shared with third parties, unless we are legally compelled to, for example by a valid court order.',
    'No facial recognition is used.',
  ],
  checkboxLabel:
    'I understand that frames of the match window, including camera feeds, are captured and stored encrypted on this device.',
} as const;
