import { expect, test, vi } from 'vitest';
import { usePolled } from '../../async/use-polled';
import { fakeConnection } from '../../testing/fake-connection';
import { render } from '../../testing/render';
import { FailedState } from './failed-state';
import { LoadedList } from './loaded-list';

vi.mock('../../realtime/socket', async () => {
  const { fakeSocketModule } = await import('../../testing/fake-connection');
  return fakeSocketModule;
});

let names: string[] | null = null;

function Players() {
  const { value, hasFailed, retry } = usePolled(async () => names);
  return (
    <LoadedList
      items={value}
      hasFailed={hasFailed}
      loading="Loading"
      failed={<FailedState onRetry={retry}>Failed</FailedState>}
      empty="None"
    >
      {(found) => found.join()}
    </LoadedList>
  );
}

test('a list that failed to load never reads as empty, and comes by itself when the service is back', async () => {
  const { host } = render(<Players />);
  expect(host.textContent).toBe('Loading');
  await vi.waitFor(() => expect(host.textContent).toContain('Failed'));
  names = ['Ana'];
  fakeConnection.tell('connect');
  await vi.waitFor(() => expect(host.textContent).toBe('Ana'));
});
