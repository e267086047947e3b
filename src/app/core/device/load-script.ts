/** Adds a script to the page; resolves when it has run, and also when it can't be had. */
export const loadScript = (address: string): Promise<unknown> =>
  new Promise(done => {
    const script = document.createElement('script');
    script.src = address;
    script.onload = script.onerror = done;
    document.head.append(script);
  });
