/** Returns a plug-in's result, or `instead` if the plug-in fails or doesn't respond within `limit` ms. */
export const pluginAnswer = <T, F>(answer: Promise<T>, instead: F, limit = 2000): Promise<T | F> =>
  Promise.race([answer, new Promise<F>(done => setTimeout(done, limit, instead))]).catch(() => instead);
