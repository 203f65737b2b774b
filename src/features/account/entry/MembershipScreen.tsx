/*
 * Shows the membership level and the points of the customer in one card. useLoad fetches both with
 * a single call, and Loaded decides whether the loading text, the failure text or the card is
 * drawn, so the card's code runs only with data at hand. The header stands outside Loaded, which
 * keeps the way back open while the data loads or after a failure.
 */
import { StyleSheet, Text, View } from 'react-native';
import { mobileAccountHome } from '@/backend/app/accountHome';
import type { AccountHomeRepository } from '@/core/contracts/accountHome';
import { grouped } from '@/core/rules/moneyText';
import { texts } from '@/core/rules/texts';
import { EntryHeader } from '@/features/account/entry/EntryHeader';
import { AccountIcon } from '@/features/account/kit';
import { accountColors, accountFonts } from '@/features/account/tokens';
import { VelmoraCard } from '@/ui/brand/controls';
import { VelmoraScreen } from '@/ui/brand/VelmoraScreen';
import { useLoad } from '@/ui/hooks/useLoad';
import { useTexts } from '@/ui/hooks/useTexts';
import { Loaded } from '@/ui/Loaded';

type Props = { repository?: Pick<AccountHomeRepository, 'membership'> };

/**
 * An empty name is replaced by the general member title, which is why the fallback uses || and not
 * ??.
 */
export function MembershipScreen({ repository = mobileAccountHome }: Props) {
  const text = useTexts(TEXTS);
  // The arrow function keeps the repository as the object of the call; the bare method would be
  // called without it.
  const membership = useLoad(['membership'], () => repository.membership());
  return (
    <VelmoraScreen>
      <EntryHeader title={text.title} />
      <Loaded of={membership} loading={text.loading} failure={text.failed}>
        {({ name, points }) => (
          <VelmoraCard>
            <View style={styles.level}>
              <AccountIcon name="medal" />
              <Text style={styles.name}>{name || text.member}</Text>
            </View>
            <View>
              <Text style={styles.label}>{text.points}</Text>
              <Text style={styles.points}>{grouped(points)}</Text>
            </View>
          </VelmoraCard>
        )}
      </Loaded>
    </VelmoraScreen>
  );
}

const TEXTS = texts({
  title: ['Membership', '会员信息'],
  loading: ['Loading…', '加载中…'],
  failed: ['Unable to load. Please try again.', '暂时无法加载，请重试。'],
  member: ['Velmora Member', 'Velmora 会员'],
  points: ['Your points', '当前积分'],
});

/**
 * The name takes the rest of the row, so a long one wraps beside the medal instead of running out
 * of the card.
 */
const styles = StyleSheet.create({
  level: { gap: 8, flexDirection: 'row', alignItems: 'center' },
  name: { ...accountFonts.bold, flex: 1, fontSize: 18, lineHeight: 25, color: accountColors.ink },
  label: { ...accountFonts.regular, fontSize: 13, lineHeight: 19, color: accountColors.muted },
  points: { ...accountFonts.bold, fontSize: 32, lineHeight: 42, color: accountColors.ink },
});
