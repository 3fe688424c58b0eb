/** Files are named after the day in UTC. */
export const todayIso = () => new Date().toISOString().slice(0, 10);
