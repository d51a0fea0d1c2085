/** A game server. The client's own list gives it a `state`; the publishing platform a `status`, and texts for numbers. */
export interface GameServer {
  id: number | string;
  /** may be escaped as in an address */
  name: string;
  /** a port may stand behind it */
  address: string;
  port?: number | string;
  /** "clear", "hot", "repair" or "wait" */
  state?: string;
  status?: number | string;
  /** of the player's last visit */
  time?: number | string;
}

const unknown = () => ({
  currentSelectIP: '',
  currentSelectPort: 19699,
  /** 0 while no server is chosen */
  currentSelectID: 0,
  currentSelectName: '',
  /** 1 to 4; 4 is under maintenance */
  currentSelectState: 1,

  /** what the publishing platform tells, from here on: the highest number of a server */
  maxSerNum: 1,
  /** 1 for a player who may enter servers under maintenance */
  isWhite: 1,
  /** the servers where he has a role, the latest first, and those that it recommends */
  recentIDArr: [] as GameServer[],
  tuijianIDArr: [] as GameServer[],
});

/** The chosen server and the account of the last login, which the socket reconnects with. A logout changes nothing here. */
export const loginState = {
  ...unknown(),
  currentName: '',

  /** for another player: the platform tells each his own */
  forgetServers(): void {
    Object.assign(this, unknown());
  },
};
