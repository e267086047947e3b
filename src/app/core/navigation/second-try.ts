/** Marks a navigation that the user repeats because the code of its page was lost: whatever asked before has its answer. */
export const secondTry = 'secondTry';
