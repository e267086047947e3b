/** The properties of Ionic's infinite-scroll element that the app uses. */
export interface InfiniteScroll {
  disabled: boolean;
  complete(): Promise<void>;
}

type MaybeScroll = InfiniteScroll | null | undefined;

function setInfiniteScrollState(enabled: boolean, scroll: MaybeScroll): void {
  if (scroll) {
    scroll.disabled = !enabled;
  }
}

function completeInfiniteScroll(scroll: MaybeScroll): void {
  void scroll?.complete();
}

export const InfiniteScrollUtils = {
  setInfiniteScrollState,
  completeInfiniteScroll,
  // While there is more, enables the element and ends its loading state, so that it can ask for
  // the next page. At the end of the list it is only disabled.
  updateScrollState(scroll: MaybeScroll, hasMore: boolean): void {
    setInfiniteScrollState(hasMore, scroll);
    if (hasMore) {
      completeInfiniteScroll(scroll);
    }
  },
  // Rejects if there is no content, whereas the functions above ignore a missing element. Callers
  // have to handle the rejection.
  goContentTop: (
    content: { scrollToTop(duration?: number): Promise<void> } | null | undefined,
  ): Promise<void> => (content ? content.scrollToTop() : Promise.reject(new Error('No content to scroll'))),
};
