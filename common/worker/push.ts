/// <reference lib="webworker" />

interface PushPayload {
  title?: unknown;
  body?: unknown;
  url?: unknown;
  data?: unknown;
}

const text = (value: unknown) => (typeof value === 'string' ? value : '');

/** The notification for a push message; an unreadable one is shown with the application's title. */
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
        // Only the title is shown.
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

/** Shows push notifications and opens their pages on a click. */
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
  // Only windows that this service worker controls can navigate to the page. They are tried first: another window
  // would only get the focus, without opening the page.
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
