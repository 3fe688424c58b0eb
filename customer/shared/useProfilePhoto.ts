import { useQuery } from '@tanstack/react-query';
import { profilePhotoQuery } from '../api/profilePhoto';

/** `enabled`: the consumer's record says that there is a photo. */
export const useProfilePhoto = (enabled: boolean) => useQuery({ ...profilePhotoQuery(), enabled });
