export interface Connection {
  /** "none", "wifi", "cellular" …, as the platform names it. */
  type: string;
  isConnected: boolean;
}

export interface NetworkState {
  read(): Promise<Connection>;
  listen(onChange: (connection: Connection) => void): () => void;
}
