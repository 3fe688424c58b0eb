import { useQueryClient } from '@tanstack/react-query';
import { ME_KEY } from '../../../api/me';
import {
  deleteProfilePhoto,
  PHOTO_KEY,
  releaseProfilePhotoUrl,
  uploadProfilePhoto,
} from '../../../api/profilePhoto';
import { useSend } from '../../../shared/useSend';
import { downscalePhoto } from './downscalePhoto';

export function useProfilePhotoChange() {
  const queryClient = useQueryClient();
  /** Reloads the profile first, since it says whether there is a photo to load. */
  async function refresh() {
    await queryClient.invalidateQueries({ queryKey: ME_KEY });
    await queryClient.invalidateQueries({ queryKey: PHOTO_KEY });
  }
  const upload = useSend({
    // Files that the browser can't decode are sent unchanged, and the service validates them.
    mutationFn: async (file: File) => uploadProfilePhoto(await downscalePhoto(file).catch(() => file)),
    onSuccess: refresh,
  });
  const removal = useSend({
    mutationFn: () => deleteProfilePhoto(),
    onSuccess() {
      // The header uses the same object URL, so it is removed from the cache before it is revoked.
      queryClient.setQueryData(PHOTO_KEY, null);
      releaseProfilePhotoUrl();
      return refresh();
    },
  });
  return { upload, removal };
}
