import { useQuery } from '@tanstack/react-query';
import { getBranding } from '../api/branding';

export const useBranding = () =>
  useQuery({ queryKey: ['branding'], queryFn: getBranding, staleTime: 300_000 });
