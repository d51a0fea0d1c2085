type Compare<T> = (a: T, b: T) => number;

export const asc =
  <T>(key: (row: T) => number): Compare<T> =>
  (a, b) =>
    key(a) - key(b);

export const desc =
  <T>(key: (row: T) => number): Compare<T> =>
  (a, b) =>
    key(b) - key(a);

/** The first order that tells two rows apart decides. Equal rows answer 0 and so keep their places. */
export const by =
  <T>(...orders: Compare<T>[]): Compare<T> =>
  (a, b) => {
    for (const order of orders) {
      const answer = order(a, b);
      if (answer) return answer;
    }
    return 0;
  };
