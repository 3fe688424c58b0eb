/// <reference lib="webworker" />

interface PushPayload {
  title?: unknown;
  body?: unknown;
  url?: unknown;
  data?: unknown;
}

const text = (value: unknown) => (typeof value === 'string' ? value : '');

/** The notification that a push asks for; what cannot be read still shows under the application's title. */
export function notificationFor(data: { json(): unknown; text(): string } | null, defaultTitle: string) {
  let payload: PushPayload = {};
  if (data) {
    try {
      const parsed = data.json();
      if (parsed === null || typeof parsed !== 'object') throw new Error('no payload');
      payload = parsed;
    } catch {
      try {
        payload = { body: data.text() };
      } catch {
        // The title alone remains.
      }
    }
  }
  const extra = payload.data !== null && typeof payload.data === 'object' ? payload.data : {};
  return {
    title: text(payload.title) || defaultTitle,
    body: text(payload.body),
    data: { url: text(payload.url) || '/', ...extra } as { url: string },
  };
}

/** Shows pushes and opens their pages. */
export function handlePush(worker: ServiceWorkerGlobalScope, defaultTitle: string): void {
  const logo = new URL('logo.png', worker.location.href).href;

  worker.addEventListener('push', (event) => {
    const { title, body, data } = notificationFor(event.data, defaultTitle);
    event.waitUntil(worker.registration.showNotification(title, { body, data, icon: logo, badge: logo }));
  });

  worker.addEventListener('notificationclick', (event) => {
    event.notification.close();
    const target = new URL(
      text((event.notification.data as { url?: unknown } | null)?.url) || '/',
      worker.location.href,
    ).href;
    event.waitUntil(open(worker, target));
  });
}

async function open(worker: ServiceWorkerGlobalScope, target: string): Promise<void> {
  // Only windows that this worker controls can be sent to the page; another application's window could
  // merely be brought to the front, and the page would never open.
  const own = await worker.clients.matchAll({ type: 'window' });
  const all = await worker.clients.matchAll({ type: 'window', includeUncontrolled: true });
  for (const client of [...own, ...all]) {
    try {
      await client.focus();
    } catch {
      continue;
    }
    await client.navigate(target).catch(() => null);
    return;
  }
  await worker.clients.openWindow(target);
}
