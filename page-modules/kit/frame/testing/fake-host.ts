import { vi } from 'vitest';
import type { HostApi } from '#modules/kit/frame/host-api';
import './installed-libraries';

/** An error answer with data. */
export class Refused {
  readonly status: number;
  readonly data: object;

  constructor(status: number, data: object) {
    this.status = status;
    this.data = data;
  }
}

/** An error status, the data of a successful answer, or a function that returns one of these. */
export type Answer = number | object | ((body: unknown) => Answer | Promise<Answer>);

export interface FakeHost {
  api: HostApi;
  /** All requests so far, such as "GET /tournament/mine". */
  requests: string[];
  /** Request → the body that was last sent with it. */
  bodies: Record<string, unknown>;
}

/** A host that answers requests from a table. Those without an entry get no answer. */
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

/** An answer that the test sends later by calling `come`. */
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

/** Lets pending promises and short timers finish. */
export function settled(): Promise<unknown> {
  return vi.advanceTimersByTimeAsync(10);
}
