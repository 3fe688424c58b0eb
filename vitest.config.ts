import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: {
    include: ['**/*.test.ts'],
    environment: 'node',
    setupFiles: ['e2e/testDay.ts'],
    env: { TZ: 'Asia/Dhaka', LANG: 'en_GB.UTF-8' },
    // Busy machines are slow.
    testTimeout: 30_000,
    hookTimeout: 30_000,
  },
});
