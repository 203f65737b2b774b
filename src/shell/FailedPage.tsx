import { type ErrorBoundaryProps, usePathname } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import { restartApp } from '@/platform/restart';
import { VelmoraButton } from '@/ui/brand/controls';
import { VelmoraError } from '@/ui/brand/status';
import { velmoraColors } from '@/ui/brand/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { openPage } from '@/ui/navigation/openPage';

/** Takes the place of a page that can't be drawn, for example because of an odd value in an answer. Others go on working. */
export function FailedPage({ retry }: ErrorBoundaryProps) {
  const text = useTexts(TEXTS);
  const isHome = usePathname() === '/';
  return (
    <View style={styles.page}>
      <VelmoraError description={text.page} retryLabel={text.retry} onRetry={() => void retry()}>
        {!isHome && (
          <VelmoraButton secondary onPress={() => openPage('/')}>
            {text.home}
          </VelmoraButton>
        )}
      </VelmoraError>
    </View>
  );
}

/** Takes the place of the whole app when what holds the pages can't be drawn. */
export function FailedApp() {
  const text = useTexts(TEXTS);
  return (
    <View style={styles.page}>
      <VelmoraError description={text.app} retryLabel={text.restart} onRetry={() => void restartApp()} />
    </View>
  );
}

const TEXTS = texts({
  page: ['This page can’t be shown right now. Your saved data is not affected.', '此页面暂时无法显示，已保存的内容不受影响。'],
  retry: ['Try again', '重试'],
  home: ['Go to Home', '返回首页'],
  app: ['Velmora has to start again. Your saved data is not affected.', 'Velmora 需要重新启动，已保存的内容不受影响。'],
  restart: ['Start again', '重新启动'],
});

const styles = StyleSheet.create({ page: { flex: 1, justifyContent: 'center', backgroundColor: velmoraColors.canvas } });
