/** Lint rule: the phone's clock may be a day off and is set right at any moment, so the app reads the service's time. */

const message = "The phone's clock may be wrong: read now() of core/device/now, or performance.now() for a duration.";

const noPhoneClock = {
  create: (context) => ({
    MemberExpression(node) {
      if (node.object.name === 'Date' && node.property.name === 'now') context.report({ node, message });
    },
    NewExpression(node) {
      if (node.callee.name === 'Date' && node.arguments.length === 0) context.report({ node, message });
    },
  }),
};

export default { meta: { name: 'clock' }, rules: { 'no-phone-clock': noPhoneClock } };
