interface LiveSocketOptions {
  address: string;
  /** Sent as a subprotocol, since URLs end up in logs. */
  token?: string | undefined;
  onMessage(message: unknown): void;
  /** `isAgain`: this is a reconnect, and messages may have been missed in between. */
  onOpen?(socket: WebSocket, isAgain: boolean): void;
  onClose?(): void;
  /** The longest pause between two attempts, in milliseconds. */
  longestWait: number;
}

/** The token was refused: trying again with the same one is of no use. */
const UNAUTHORIZED = 4401;

/** Keeps a socket open, reconnecting when it breaks, until the returned function is called. */
export function openLiveSocket({ address, token, longestWait, ...on }: LiveSocketOptions): () => void {
  let socket: WebSocket;
  let timer: ReturnType<typeof setTimeout>;
  let isStopped = false;
  let failures = 0;

  function connect(): void {
    socket = new WebSocket(address, token === undefined ? [] : ['access-token', token]);
    socket.onopen = () => {
      if (isStopped) return socket.close();
      on.onOpen?.(socket, failures > 0);
      failures = 0;
    };
    socket.onmessage = ({ data }) => {
      let message: unknown;
      try {
        message = JSON.parse(data);
      } catch {
        // Frames that are not JSON are ignored.
        return;
      }
      on.onMessage(message);
    };
    socket.onclose = ({ code }) => {
      if (isStopped) return;
      on.onClose?.();
      if (code === UNAUTHORIZED) return;
      failures += 1;
      timer = setTimeout(connect, Math.min(1000 * 2 ** failures, longestWait));
    };
  }

  connect();
  return () => {
    isStopped = true;
    clearTimeout(timer);
    socket.close();
  };
}
