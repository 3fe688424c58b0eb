import { queryOptions } from '@tanstack/react-query';
import { withRetry } from '../../common/calls/sendOnce';
import { ApiError, apiRequest, apiRequestBlob } from '../frame/client';
import { onSessionEnd, useAuthStore } from '../frame/session';
import { del } from './request';

/** The consumer's photo, which merchants see in their inbox. */

const PATH = '/api/v1/auth/me/photo/';
export const MAX_PHOTO_BYTES = 2 * 1024 * 1024;
export const PHOTO_KEY = ['my-photo'];

/** Object URL of the downloaded photo, shared by all places that show it. */
let shownAddress: string | null = null;

export function releaseProfilePhotoUrl(): void {
  if (shownAddress) URL.revokeObjectURL(shownAddress);
  shownAddress = null;
}

onSessionEnd(releaseProfilePhotoUrl);

/** Resolves to null if there is no photo. */
export async function loadProfilePhotoUrl(): Promise<string | null> {
  const { epoch } = useAuthStore.getState();
  try {
    const photo = await apiRequestBlob(PATH);
    if (useAuthStore.getState().epoch !== epoch) return null;
    releaseProfilePhotoUrl();
    shownAddress = URL.createObjectURL(photo);
    return shownAddress;
  } catch (error) {
    if (error instanceof ApiError && error.status === 404) return null;
    throw error;
  }
}

/** Uploads the photo as it is; `downscalePhoto` makes it small enough. */
export const uploadProfilePhoto = withRetry((photo: Blob) => {
  const form = new FormData();
  form.append('photo', photo, 'photo.jpg');
  return apiRequest(PATH, { method: 'PUT', body: form }).catch((error: unknown) => {
    const isUnexplained = error instanceof ApiError && !error.isExplained;
    throw isUnexplained ? new ApiError(error.status, `photo upload failed (${error.status})`) : error;
  });
});

export const deleteProfilePhoto = withRetry(() => del(PATH));

export const profilePhotoQuery = () =>
  queryOptions({ queryKey: PHOTO_KEY, queryFn: loadProfilePhotoUrl, staleTime: 60_000, retry: false });
