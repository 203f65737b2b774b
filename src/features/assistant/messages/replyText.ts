type Span = { text: string; isBold: boolean };
export type Paragraph = { isHeading: boolean; spans: Span[] };

const HEADING_SIGN = /^#{1,4}\s/;
const BOLD = /\*\*([^*]+)\*\*/;
const ONLY_BOLD = /^\*\*[^*]+\*\*$/;

/** Reads the marks in a reply: "## Heading", "**bold**" and empty lines between paragraphs. Other signs stay as they are. */
export function readReply(text: string): Paragraph[] {
  const paragraphs = text.split(/\n\s*\n/).filter((paragraph) => paragraph.trim());
  return paragraphs.map((paragraph) => {
    const content = paragraph.trim();
    const isHeading = HEADING_SIGN.test(content) || ONLY_BOLD.test(content);
    const shown = isHeading ? content.replace(HEADING_SIGN, '') : paragraph;
    // every second piece was between asterisks
    const pieces = shown.split(new RegExp(BOLD, 'g'));
    const spans = pieces.map((piece, index) => ({ text: piece, isBold: index % 2 === 1 }));
    return { isHeading, spans: spans.filter((span) => span.text) };
  });
}
