/*
 * Gives components the branding query, whose cached result they share.
 */
import { useQuery } from '@tanstack/react-query';
import { brandingQuery } from '../api/branding';

export const useBranding = () => useQuery(brandingQuery());
