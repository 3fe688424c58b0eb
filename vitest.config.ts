import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: {
    include: ['**/*.test.ts'],
    environment: 'node',
    env: { TZ: 'Asia/Dhaka', LANG: 'en_GB.UTF-8' },
  },
});
