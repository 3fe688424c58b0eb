import { useState } from 'react';
import { errorMessage } from '../frame/errorMessage';

export interface Actions {
  /** Name of the action that runs. */
  busy: string | null;
  failure: string;
  /** Gives whether it succeeded; a failure shows on the page until the next action. */
  run(name: string, work: () => Promise<unknown>): Promise<boolean>;
}

/** The page's calls to the service, with one place for what went wrong. */
export function useActions(): Actions {
  const [busy, setBusy] = useState<string | null>(null);
  const [failure, setFailure] = useState('');

  async function run(name: string, work: () => Promise<unknown>) {
    setFailure('');
    setBusy(name);
    try {
      await work();
      return true;
    } catch (error) {
      setFailure(errorMessage(error));
      return false;
    } finally {
      setBusy((current) => (current === name ? null : current));
    }
  }

  return { busy, failure, run };
}
