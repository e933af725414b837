import { useState } from 'react';
import type { House } from '#shared/api/houses';
import { useTask } from '../../core/async/use-task';
import { FormMessage } from '../../core/kit/notices/form-message';
import { useHouseInviteStore } from '../../social/notices/house-invite-store';
import { houseMembershipState } from '../display/house-facts';
import { InviteCodeField, isWholeCode } from '../display/invite-code-field';
import { acceptInvite, joinHouse } from '../house-requests';

/** The way in, for whoever isn't a member. */
export function JoinArea({ house }: { house: House }) {
  const { id, viewerStatus } = house;
  const [code, setCode] = useState('');
  /** Shows until the house comes back with its new member. */
  const [joined, setJoined] = useState<Awaited<ReturnType<typeof acceptInvite>> | null>(null);
  const invite = useHouseInviteStore(({ invites }) => invites.find((one) => one.house.id === id));
  const { isBusy, error, run } = useTask('Failed to join house');

  if (viewerStatus === 'BANNED') {
    return <p className="qlmr-form-message qlmr-form-message--error">You can't join this House</p>;
  }
  if (viewerStatus === 'PENDING' || joined === 'PENDING') {
    return <span className="qlmr-badge qlmr-badge--gold">Request pending</span>;
  }
  if (joined === 'ACTIVE') return <span className="qlmr-badge qlmr-badge--green">Joined!</span>;
  const { needsCode, label } = houseMembershipState(house);
  const asksCode = needsCode && !invite;
  return (
    <form
      className="qlmr-house__join"
      onSubmit={(event) => {
        event.preventDefault();
        void run(async () => {
          setJoined(await (invite ? acceptInvite(invite) : joinHouse(id, asksCode ? code : undefined)));
        });
      }}
    >
      {asksCode && <InviteCodeField value={code} onChange={setCode} />}
      <button
        type="submit"
        className="qlmr-btn qlmr-btn--primary"
        disabled={isBusy || (asksCode && !isWholeCode(code))}
      >
        {invite ? 'Accept invite' : asksCode ? 'Join with code' : label}
      </button>
      <FormMessage tone="error" isWaiting={isBusy}>
        {error}
      </FormMessage>
    </form>
  );
}
