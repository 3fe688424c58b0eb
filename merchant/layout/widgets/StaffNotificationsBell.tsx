/** Placeholder. */
export function StaffNotificationsBell(_: { compact?: boolean }) {
  return null;
}
