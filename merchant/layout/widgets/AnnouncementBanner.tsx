/** Placeholder. */
export function AnnouncementBanner() {
  return null;
}
