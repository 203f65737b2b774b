/*
 * Renders the tabs that pick which reviews are listed. The choice lives in the parent: the row
 * gets the chosen filter and hands a new one back through onChoose, so nothing is filtered or
 * remembered here.
 */
import { StyleSheet } from 'react-native';
import { texts } from '@/core/rules/texts';
import { ChoiceRow } from '@/ui/ChoiceRow';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { useTexts } from '@/ui/hooks/useTexts';

/** The backend filters the reviews. */
export type ReviewFilter = 'all' | 'purchase' | 'recent' | 'photos';

type Props = { chosen: ReviewFilter; onChoose(filter: ReviewFilter): void };

export function ReviewFilters({ chosen, onChoose }: Props) {
  const text = useTexts(TEXTS);
  return <ChoiceRow role="tab" options={text} chosen={chosen} onChoose={onChoose} look={look} />;
}

/**
 * The keys double as the ReviewFilter values, because the whole object goes to the row as its
 * options. A new filter needs an entry here as well as in the type.
 */
const TEXTS = texts({
  all: ['All', '全部'],
  purchase: ['Purchase', '已购'],
  recent: ['Most Recent', '最新'],
  photos: ['Photos', '有图'],
});

const { ink, surface, border } = commerceColors;

const look = StyleSheet.create({
  row: {
    flexGrow: 1,
    gap: 8,
    paddingHorizontal: 16,
    paddingVertical: 13,
    borderTopWidth: 1,
    borderColor: border,
    backgroundColor: surface,
  },
  option: {
    minHeight: 32,
    paddingHorizontal: 12,
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: border,
    borderRadius: 18,
  },
  chosenOption: { borderColor: ink, backgroundColor: ink },
  text: { ...commerceFonts.regular, fontSize: 13, lineHeight: 20, color: ink },
  chosenText: { color: surface },
});
