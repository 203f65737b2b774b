import type { HelpSection } from '@/core/contracts/content';

type Draft = Required<Omit<HelpSection, 'heading'>> & Pick<HelpSection, 'heading'>;
type Block = 'flow' | 'image' | 'links' | 'note' | 'tip' | 'warning';

/**
 * Reads the sections of a help article. It has plain lines, "## " before a heading, "- " before a list item, and blocks
 * from ":::flow" (or another name) to ":::", where "|" separates the parts of a row.
 */
export function parseSections(html: string): HelpSection[] {
  const sections: Draft[] = [];
  const begin = (heading?: string): Draft => {
    const section = { heading, paragraphs: [], bullets: [], flow: [], media: [], callouts: [], links: [] };
    sections.push(section);
    return section;
  };
  const current = () => sections.at(-1) ?? begin();

  let block: Block | undefined;
  for (const line of stripHtml(html)
    .split('\n')
    .map((raw) => raw.trim())) {
    if (!line) continue;
    if (block) {
      if (line === ':::') block = undefined;
      else addRow(current(), block, line);
      continue;
    }
    block = /^:::(flow|image|links|note|tip|warning)$/.exec(line)?.[1] as Block | undefined;
    if (block) current();
    else if (line.startsWith('## ')) begin(line.slice(3).trim());
    else if (/^[-*] /.test(line)) current().bullets.push(line.slice(2).trim());
    else current().paragraphs.push(line);
  }
  current();
  return sections.map(withoutEmptyLists);
}

function addRow(section: Draft, block: Block, row: string) {
  const [first = '', second = '', third = ''] = row.split('|').map((part) => part.trim());
  switch (block) {
    case 'flow':
      if (first) section.flow.push({ title: first, description: second });
      break;
    case 'image':
      if (isSafeLink(first)) section.media.push({ src: first, alt: second, ...(third && { caption: third }) });
      break;
    case 'links':
      if (first && isSafeLink(second)) section.links.push({ label: first, href: second });
      break;
    default:
      if (first) section.callouts.push({ tone: block, title: first, body: second });
  }
}

function withoutEmptyLists({ heading, paragraphs, ...lists }: Draft): HelpSection {
  const filled = Object.entries(lists).filter(([, entries]) => entries.length > 0);
  return { heading, paragraphs, ...Object.fromEntries(filled) };
}

/** A path of this site, or a web address. */
const isSafeLink = (target: string) => /^(\/(?!\/)|https?:\/\/)/i.test(target);

const ENTITIES: [RegExp, string][] = [
  [/&nbsp;/gi, ' '],
  [/&amp;/gi, '&'],
  [/&lt;/gi, '<'],
  [/&gt;/gi, '>'],
];

function stripHtml(html: string): string {
  // There is no tag after the last ">". Searching there from every "<" would take very long.
  const end = html.lastIndexOf('>') + 1;
  const tagged = html
    .slice(0, end)
    .replace(/<\s*li[^>]*>/gi, '- ')
    .replace(/<\s*(br|\/(p|li|h[1-6]|div|ul|ol))\s*(\/\s*)?>/gi, '\n')
    .replace(/<[^>]*>/g, '');
  return ENTITIES.reduce((text, [entity, character]) => text.replace(entity, character), tagged + html.slice(end));
}
