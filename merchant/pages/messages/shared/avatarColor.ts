const AVATAR_COLORS = ['#00a884', '#53bdeb', '#d67229', '#7f66ff', '#e0699c', '#bf9b30', '#6a7fdb'];

/** One name always has the same colour. */
export function avatarColor(name: string): string {
  let hash = 0;
  for (let index = 0; index < name.length; index += 1) hash = (hash * 31 + name.charCodeAt(index)) | 0;
  return AVATAR_COLORS[Math.abs(hash) % AVATAR_COLORS.length] as string;
}
