// Example (travel.example): write the phone number of your customer service here.
/** Customer-service number until the gateway has sent the one for the user's kind of organisation. */
export const builtInServiceNumber = '400-820-6600';
