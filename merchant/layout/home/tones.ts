/** The colours of the page's cards, as Mantine palettes. */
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

/** The surface's colour with a slight tint. */
export const tinted = (tone: Tone) => ({
  backgroundColor: `color-mix(in srgb, var(--mantine-color-${TONES[tone]}-6) 7%, var(--crm-surface))`,
  borderColor: `color-mix(in srgb, var(--mantine-color-${TONES[tone]}-6) 26%, var(--crm-surface))`,
});
