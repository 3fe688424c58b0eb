import { useQuery } from '@tanstack/react-query';
import { profilePhotoQuery } from '../api/profilePhoto';

/** `enabled`: whether the consumer has a photo. */
export const useProfilePhoto = (enabled: boolean) => useQuery({ ...profilePhotoQuery(), enabled });
