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
  /** The record first: it says whether there is a photo to load. */
  async function refresh() {
    await queryClient.invalidateQueries({ queryKey: ME_KEY });
    await queryClient.invalidateQueries({ queryKey: PHOTO_KEY });
  }
  const upload = useSend({
    // What the browser cannot read goes as it is, and the service decides.
    mutationFn: async (file: File) => uploadProfilePhoto(await downscalePhoto(file).catch(() => file)),
    onSuccess: refresh,
  });
  const removal = useSend({
    mutationFn: () => deleteProfilePhoto(),
    onSuccess() {
      // The header shows the same address, which must not outlive its release.
      queryClient.setQueryData(PHOTO_KEY, null);
      releaseProfilePhotoUrl();
      return refresh();
    },
  });
  return { upload, removal };
}
