import { vi } from 'vitest';
import type { HostApi } from '#modules/kit/frame/host-api';
import './installed-libraries';

/** A refusal that says more than its status. */
export class Refused {
  readonly status: number;
  readonly data: object;

  constructor(status: number, data: object) {
    this.status = status;
    this.data = data;
  }
}

/** The status of a refusal, the data of an answer, or a function that makes one of them. */
export type Answer = number | object | ((body: unknown) => Answer | Promise<Answer>);

export interface FakeHost {
  api: HostApi;
  /** All that were sent: "GET /tournament/mine". */
  requests: string[];
  /** What was sent last with each of them. */
  bodies: Record<string, unknown>;
}

/** A host that answers by the request. What isn't among the answers gets none. */
export function fakeHost(answers: Readonly<Record<string, Answer>>): FakeHost {
  const requests: string[] = [];
  const bodies: Record<string, unknown> = {};
  return {
    requests,
    bodies,
    async api(method, path, body) {
      const request = `${method} ${path}`;
      requests.push(request);
      bodies[request] = body;
      let answer = answers[request] ?? 0;
      while (typeof answer === 'function') answer = await answer(body);
      if (answer instanceof Refused) return { ok: false, status: answer.status, data: answer.data };
      return typeof answer === 'number'
        ? { ok: answer >= 200 && answer < 300, status: answer, data: null }
        : { ok: true, status: 200, data: answer };
    },
  };
}

/** An answer that comes when it is told to. */
export function lateAnswer(): { answer: () => Promise<Answer>; come(answer: Answer): Promise<unknown> } {
  let resolve: (answer: Answer) => void = () => {};
  const promise = new Promise<Answer>((settle) => {
    resolve = settle;
  });
  return {
    answer: () => promise,
    come(answer) {
      resolve(answer);
      return settled();
    },
  };
}

/** Lets all happen that needs no more than a moment. */
export function settled(): Promise<unknown> {
  return vi.advanceTimersByTimeAsync(10);
}
