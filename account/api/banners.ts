import { cachedResponse } from '../../common/device/cachedResponse';
import { apiGet } from '../frame/client';

export interface Banner {
  id: number;
  image_url: string;
  link_url?: string | null;
}

interface BannerList {
  items?: Banner[];
  settings?: { autoplay?: boolean; interval_seconds?: number };
}

export const lastBanners = cachedResponse<BannerList>('banners');
export const listBanners = async () => lastBanners.keep(await apiGet<BannerList>('/banners/'));
