/** How the page's cards are coloured, as palettes of the kit. */
export const TONES = {
  slate: 'gray',
  emerald: 'green',
  sky: 'blue',
  teal: 'teal',
  amber: 'yellow',
  yellow: 'yellow',
  rose: 'pink',
} as const;

export type Tone = keyof typeof TONES;

/** A breath of the tone over the surface. */
export const tinted = (tone: Tone) => ({
  backgroundColor: `color-mix(in srgb, var(--mantine-color-${TONES[tone]}-6) 7%, var(--crm-surface))`,
  borderColor: `color-mix(in srgb, var(--mantine-color-${TONES[tone]}-6) 26%, var(--crm-surface))`,
});
