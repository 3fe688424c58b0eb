import { table } from './store';

export interface OutgoingMessage {
  channel: 'mail' | 'sms';
  to: string;
  text: string;
  /** The one-time code or link in the message, for tests. */
  code?: string;
  link?: string;
}

/** Mails and text messages that the services would send. */
class Outbox {
  readonly sent: OutgoingMessage[] = [];
  onSend: (message: OutgoingMessage) => void = () => undefined;

  send(message: OutgoingMessage): void {
    this.sent.push(message);
    this.onSend(message);
  }

  last(to: string): OutgoingMessage | undefined {
    return this.sent.findLast((message) => message.to === to);
  }
}

export const outbox = table(() => new Outbox());
