/*
 * Draws the top of the setup page: whether the player is ready for ranked play, a save button and
 * the way out. The link leads to the lobby if a path was given, and otherwise to the start page
 * with the label "Done".
 */
import { Link } from 'react-router';
import { useBriefSign } from '../../core/async/use-brief-sign';
import { PageBanner } from '../../core/kit/banner/page-banner';
import { useToastStore } from '../../core/toasts/toast-store';
import { useMonitoringStore } from '../camera-profiles/monitoring-store';

/**
 * How long the button says "Saved", in milliseconds.
 */
const SAVED_MS = 1500;

/** `returnTo` is the path of the lobby from which the player came, or "". */
export function SetupBanner({ returnTo }: { returnTo: string }) {
  // The method is called inside the selector, so the banner renders again when the answer changes
  // and not on every store update.
  const isReady = useMonitoringStore((store) => store.isRankedReady());
  return (
    <PageBanner
      pillar="arena"
      eyebrow="Settings · Camera & Audio"
      title={
        <>
          CAMERA & <span className="qlmr-banner__accent">AUDIO SETUP</span>
        </>
      }
      subtitle="Look and sound your best. A great setup makes for a better game for everyone."
      actions={
        <>
          <span className={`qlmr-camera-page__standing ${isReady ? 'is-ready' : ''}`} role="status">
            {isReady ? 'Ready to Play' : 'Setup Needed'}
          </span>
          <SaveButton />
          <Link className="qlmr-btn qlmr-btn--primary" to={returnTo || '/'}>
            {returnTo ? 'Back to Lobby' : 'Done'}
          </Link>
        </>
      }
    />
  );
}

/** Changes are saved at once. This button only reassures players who look for a way to save. */
function SaveButton() {
  const [isSaved, tellSaved] = useBriefSign(SAVED_MS);

  function save(): void {
    // `tellSaved` comes after the save, so a save that throws never shows "Saved". The player gets
    // a toast instead, and the error goes to the console.
    try {
      useMonitoringStore.getState().saveProfile();
      tellSaved();
    } catch (error) {
      console.error('[Camera] The profile could not be saved', error);
      useToastStore.getState().push({ title: 'Could not save the profile', tone: 'error' });
    }
  }

  return (
    <button type="button" className="qlmr-btn" onClick={save}>
      {isSaved ? 'Saved' : 'Save Profile'}
    </button>
  );
}
