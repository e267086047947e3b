/** What a plug-in answers, or `instead` when it refuses or stays silent: some shells lack it, or have a broken one. */
export const pluginAnswer = <T, F>(answer: Promise<T>, instead: F, limit = 2000): Promise<T | F> =>
  Promise.race([answer, new Promise<F>(done => setTimeout(done, limit, instead))]).catch(() => instead);
