import { useQuery } from '@tanstack/react-query';
import { loadProfilePhotoUrl, PHOTO_KEY } from '../api/profilePhoto';

/** `enabled`: the consumer's record says that there is a photo. */
export const useProfilePhoto = (enabled: boolean) =>
  useQuery({
    queryKey: PHOTO_KEY,
    queryFn: loadProfilePhotoUrl,
    enabled,
    staleTime: 60_000,
    retry: false,
  });
