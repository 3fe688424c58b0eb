/** Placeholder. */
export function AnnouncementsBell(_: { compact?: boolean }) {
  return null;
}
