import { queryOptions } from '@tanstack/react-query';
import { defineChange } from '../../../common/office/calls/defineChange';
import { buildQuery } from '../../../common/office/calls/query';
import { publicApiRequest } from '../../frame/publicClient';
import { getFile } from '../files';
import { post } from '../request';

/** Pausing and restoring the whole business, and the status of its deletion. */

export type DeletionStatus = 'pending' | 'backing_up' | 'deleting' | 'completed' | 'failed';
export type RestoreStatus = 'pending' | 'completed' | 'failed';
export interface RecoveryBackup {
  schema_name: string;
  recovery_password: string;
}

/** Authorised by the token of the link, as there is no login any more. */
const tokenQuery = (token: string) => buildQuery({ token });
export const getDeletionStatus = (token: string) =>
  publicApiRequest<{
    status: DeletionStatus;
    error_message?: string | null;
    recovery_password_shown?: boolean;
  }>(`/account/deletion-status${tokenQuery(token)}`);
export const getArchiveRestoreStatus = (token: string) =>
  publicApiRequest<{ status: RestoreStatus; error_message?: string | null }>(
    `/account/archive-restore-status${tokenQuery(token)}`,
  );

/** Polls every 3 seconds until it has completed or failed. */
const untilEnded = ({ state }: { state: { data?: { status: string } | undefined } }) =>
  ['completed', 'failed'].includes(state.data?.status ?? '') ? false : 3000;

export const tenantQueries = {
  deletion: (token: string) =>
    queryOptions({
      queryKey: ['deletion-status', token],
      queryFn: () => getDeletionStatus(token),
      refetchInterval: untilEnded,
    }),
  restore: (token: string) =>
    queryOptions({
      queryKey: ['archive-restore-status', token],
      queryFn: () => getArchiveRestoreStatus(token),
      refetchInterval: untilEnded,
    }),
};

const noKeys = () => [];
export const tenantChanges = {
  /** `confirmation` is the typed word PAUSE. */
  verifyPausePassword: defineChange({
    send: (proof: { password: string; confirmation: string }) =>
      post<{ pause_token: string }>('/account/pause/verify-password', proof),
    invalidates: noKeys,
    retry: 'idempotent',
  }),
  requestPauseOtp: defineChange({
    send: (pause_token: string): Promise<unknown> => post('/account/pause/otp/request', { pause_token }),
    invalidates: noKeys,
    retry: 'byHand',
  }),
  /** Returns a new token for the next step. */
  verifyPauseOtp: defineChange({
    send: (proof: { pause_token: string; code: string }) =>
      post<{ pause_token: string }>('/account/pause/otp/verify', proof),
    invalidates: noKeys,
    retry: 'idempotent',
  }),
  /** Pauses the business and returns the file that is needed to restore it. The same token returns the file again. */
  generatePauseFile: defineChange({
    send: (proof: { pause_token: string; file_password: string }) =>
      getFile('/account/pause/generate', {
        fallbackName: 'brimvale.pause',
        method: 'POST',
        body: JSON.stringify(proof),
      }),
    invalidates: noKeys,
    retry: 'idempotent',
  }),
  unpauseTenant: defineChange({
    send({ file, file_password, tenant_id }: { file: File; file_password: string; tenant_id?: string }) {
      const form = new FormData();
      form.set('file', file);
      form.set('file_password', file_password);
      if (tenant_id) form.set('tenant_id', tenant_id);
      return publicApiRequest<{ tenant_id: number }>('/account/unpause', { method: 'POST', body: form });
    },
    invalidates: noKeys,
    retry: 'idempotent',
  }),
  /** Shown once. The same token returns them again for 10 minutes, in case the response gets lost. */
  revealDeletionBackups: defineChange({
    send: (token: string) =>
      publicApiRequest<{ backups: RecoveryBackup[] }>(`/account/deletion-status/reveal${tokenQuery(token)}`, {
        method: 'POST',
      }),
    invalidates: noKeys,
    retry: 'idempotent',
  }),
};
