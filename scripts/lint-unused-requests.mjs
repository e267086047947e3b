// Lint rule: an HTTP service lists the requests that the app doesn't use last, below a comment like `heading`. As
// soon as the app uses one of them, it must move up.
const heading = /\/\/ (Not used by the app|Unused here)\b.*/;

export const unusedRequests = {
  meta: { type: 'problem', schema: [] },
  create({ report, sourceCode }) {
    if (!sourceCode.text.includes("-http.service'")) return {};
    return {
      'MemberExpression > Identifier.property'(node) {
        const request = sourceCode.parserServices.getSymbolAtLocation(node)?.valueDeclaration;
        const file = request?.getSourceFile();
        if (!file?.fileName.endsWith('-http.service.ts')) return;
        const [found] = file.text.slice(request.parent.pos, request.getStart()).match(heading) ?? [];
        if (!found) return;
        report({
          node,
          message: `The app uses ${node.name} now: in its HTTP service, move it above "${found}"`,
        });
      },
    };
  },
};
