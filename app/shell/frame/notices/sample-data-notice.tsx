/*
 * Loads a message from the service and shows it until the player dismisses it. The time of the
 * dismissal is stored on the device and read on mount. For three days after it, the notice is
 * neither requested nor shown.
 */
import { useEffect, useState } from 'react';
import { storedValue } from '#modules/kit/device/stored-value';
import { DAY_MS } from '#shared/lib/dates';
import { deviceNow } from '#shared/lib/now';
import { SERVER_ORIGIN } from '../../../core/api/origin';
import { fetchSampleNotice } from '../../../core/api/sample-notice';
import { useLoad } from '../../../core/async/use-load';
import { openExternalLink } from '../../../core/device/desktop-bridge';
import { CloseButton } from '../../../core/kit/buttons/close-button';
import './sample-data-notice.css';

const SAMPLE_NOTICE_HIDE_MS = 3 * DAY_MS;

const SAMPLE_DATA_HELP_URL = `${SERVER_ORIGIN}/help#sample-data`;

/** The time at which the player dismissed the notice, in milliseconds since 1970. */
const storedDismissal = storedValue<number>('device', 'qlmr-sample-notice-dismissed', {
  parse: (text) => Number.parseInt(text ?? '', 10),
  format: String,
});

function isSampleNoticeDismissed(): boolean {
  // Text that isn't a number is parsed to NaN, and a comparison with NaN is false, so the notice
  // then counts as not dismissed.
  return deviceNow() - storedDismissal.read() < SAMPLE_NOTICE_HIDE_MS;
}

function openSampleDataHelp(): void {
  openExternalLink(SAMPLE_DATA_HELP_URL);
}

/** Tells players that the service contains sample data. */
export function SampleDataNotice() {
  const { value: message, load } = useLoad(fetchSampleNotice);
  // The function is passed and not called, so the initial state is worked out on mount and not on
  // each render.
  const [isDismissed, setDismissed] = useState(isSampleNoticeDismissed);
  useEffect(() => {
    if (!isDismissed) load();
  }, [isDismissed, load]);

  if (!message || isDismissed) return null;
  const dismiss = () => {
    // The stored time makes the dismissal outlast this mount, and the state hides the notice at
    // once.
    storedDismissal.write(deviceNow());
    setDismissed(true);
  };
  return (
    <div className="qlmr-sample-notice" role="note">
      <p>{message}</p>
      <button type="button" className="qlmr-btn qlmr-btn--ghost qlmr-btn--sm" onClick={openSampleDataHelp}>
        Learn more
      </button>
      <CloseButton label="Dismiss" onClick={dismiss} />
    </div>
  );
}
