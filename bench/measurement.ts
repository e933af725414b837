import type { LocalService } from '../service/service';

interface Aim {
  atMost: number;
  unit: '×' | 'ms' | 'frames';
}

/**
 * Results of one round, by the names in `aims`. A record holds one value per place that was measured, e.g. per screen.
 */
export type Figures = Readonly<Record<string, number | Readonly<Record<string, number>>>>;

export interface Measurement {
  name: string;
  aims: Readonly<Record<string, Aim>>;
  /** Number of rounds, for measurements that take too long for the default. */
  rounds?: number;
  /** Sets up what all rounds share. Returns the function that measures one round. */
  prepare(service: LocalService): Promise<() => Promise<Figures>>;
}
