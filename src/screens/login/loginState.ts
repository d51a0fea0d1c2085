/** The chosen server and the account of the last login. The socket reads them when it reconnects. */
export const loginState = {
  currentSelectIP: '',
  currentSelectPort: 19699,
  /** 0 while no server is chosen */
  currentSelectID: 0,
  currentSelectName: '',
  currentName: '',
};
