interface DateConstructor {
  /** Phones and browsers read dates differently. */
  new (text: string): 'Read dates with readDate of core/rules/dates';
}
