/** Adds a script to the page. Resolves when it has run, and also when it fails to load. */
export const loadScript = (address: string): Promise<unknown> =>
  new Promise(done => {
    const script = document.createElement('script');
    script.src = address;
    script.onload = script.onerror = done;
    document.head.append(script);
  });
