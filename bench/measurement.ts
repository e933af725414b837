import type { LocalService } from '../service/service';

interface Aim {
  atMost: number;
  unit: '×' | 'ms' | 'frames';
}

/** What one round has measured, by the names that the aims have; each place has a figure of its own if it has several. */
export type Figures = Readonly<Record<string, number | Readonly<Record<string, number>>>>;

export interface Measurement {
  name: string;
  aims: Readonly<Record<string, Aim>>;
  /** How often it is done, when it takes too long for the usual number. */
  rounds?: number;
  /** Readies what all rounds share, and answers the function that measures one. */
  prepare(service: LocalService): Promise<() => Promise<Figures>>;
}
