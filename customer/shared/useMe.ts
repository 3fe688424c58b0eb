import { useQuery } from '@tanstack/react-query';
import { getMe, ME_KEY } from '../api/me';

export const useMe = () => useQuery({ queryKey: ME_KEY, queryFn: getMe });
