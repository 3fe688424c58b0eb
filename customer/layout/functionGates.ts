/*
 * Holds, for one session, which functions the user may open. The layout calls load once it is
 * mounted, the components read the result, and the end of the session resets it.
 */
import { create } from 'zustand';
import { type FunctionGateState, type FunctionStatus, fetchMyFunctions } from '../api/functions';
import { onSessionEnd, useAuthStore } from '../frame/session';

interface FunctionGates {
  functions: Readonly<Record<string, FunctionGateState>>;
  /** Also true after a failure, which leaves all functions open. */
  gatesLoaded: boolean;
  load(): Promise<void>;
  getFunctionStatus(code: string): FunctionStatus | null;
  hasFunctionAccess(code: string): boolean;
}

const NOT_LOADED = { functions: {}, gatesLoaded: false };

export const useFunctionGatesStore = create<FunctionGates>()((set, get) => ({
  ...NOT_LOADED,
  async load() {
    if (get().gatesLoaded) return;
    // Compared again after the request, so an answer that arrives in a later session is dropped.
    const { epoch } = useAuthStore.getState();
    const functions = await fetchMyFunctions().then(
      (answer) => answer.functions ?? {},
      () => ({}),
    );
    if (useAuthStore.getState().epoch === epoch) set({ functions, gatesLoaded: true });
  },
  getFunctionStatus: (code) => get().functions[code]?.status ?? null,
  hasFunctionAccess: (code) => get().functions[code]?.allowed ?? false,
}));

// Also resets gatesLoaded; otherwise load would return early in the next session and fetch
// nothing.
onSessionEnd(() => useFunctionGatesStore.setState(NOT_LOADED));

/** Functions that the service doesn't list are open. */
export const isFunctionClosed = ({ functions }: Pick<FunctionGates, 'functions'>, code: string | undefined) =>
  code !== undefined && functions[code]?.allowed === false;
