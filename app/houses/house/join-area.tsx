/*
 * Shows what the viewer can do about membership: a refusal if banned, a badge while a request is
 * pending or right after joining, or else the form. The ban is checked first, so it wins over the
 * answer to an earlier attempt. Submitting sends the request, keeps the returned status and then
 * reloads the House in the store.
 */
import { useState } from 'react';
import type { House, JoinAnswer } from '#shared/api/houses';
import { useTask } from '../../core/async/use-task';
import { FormMessage } from '../../core/kit/notices/form-message';
import { houseMembershipState } from '../display/house-facts';
import { InviteCodeField, isWholeCode } from '../display/invite-code-field';
import { joinHouse } from '../house-requests';
import { useHouseStore } from '../house-store';

/** The button to join the House and, if necessary, the field for the invite code. */
export function JoinArea({ house }: { house: House }) {
  const { id, viewerStatus } = house;
  const [code, setCode] = useState('');
  /** Shown until the House is reloaded with the new membership. */
  const [joined, setJoined] = useState<JoinAnswer['status'] | null>(null);
  const { isBusy, error, run } = useTask('Failed to join house');

  if (viewerStatus === 'BANNED') {
    return <p className="qlmr-form-message qlmr-form-message--error">You can't join this House</p>;
  }
  if (viewerStatus === 'PENDING' || joined === 'PENDING') {
    return <span className="qlmr-badge qlmr-badge--gold">Request pending</span>;
  }
  if (joined === 'ACTIVE') return <span className="qlmr-badge qlmr-badge--green">Joined!</span>;
  const { needsCode, label } = houseMembershipState(house);
  return (
    <form
      className="qlmr-house__join"
      onSubmit={(event) => {
        event.preventDefault();
        void run(async () => {
          // Set before the reload, so that the badge doesn't have to wait for it. If joining
          // fails, neither this nor the reload happens and the form stays. The code is trimmed
          // here just as in the check that enables the button.
          setJoined(await joinHouse(id, needsCode ? code.trim() : undefined));
          await useHouseStore.getState().loadHouse(id);
        });
      }}
    >
      {needsCode && <InviteCodeField value={code} onChange={setCode} />}
      <button
        type="submit"
        className="qlmr-btn qlmr-btn--primary"
        disabled={isBusy || (needsCode && !isWholeCode(code.trim()))}
      >
        {needsCode ? 'Join with code' : label}
      </button>
      <FormMessage tone="error" isWaiting={isBusy}>
        {error}
      </FormMessage>
    </form>
  );
}
