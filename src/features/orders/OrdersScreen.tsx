/*
 * Chooses between three views of the customer's orders. If the loaded orders are empty, a page
 * leads to the cart; if the route names a checkout order that is still unpaid, a page leads to
 * that order; otherwise the list with search and tabs appears. The route gives the first tab,
 * while local state holds a tab chosen later and the typed text. Both go into `useOrderList`,
 * which returns the known orders, the rows to show and the count for each tab.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { mobileRepositories } from '@/backend/app/repositories';
import { texts } from '@/core/rules/texts';
import { openSupport } from '@/features/help/helpParts';
import { OrderCard } from '@/features/orders/OrderCard';
import { OrdersHeader } from '@/features/orders/OrdersHeader';
import type { OrderTab } from '@/features/orders/ordersList';
import { useOrderList } from '@/features/orders/useOrderList';
import { BuyForMeLink } from '@/features/procurement/BuyForMeLink';
import { VelmoraEmpty } from '@/ui/brand/status';
import { velmoraColors } from '@/ui/brand/tokens';
import { VelmoraList } from '@/ui/brand/VelmoraList';
import { CommerceHeader } from '@/ui/commerce/CommerceHeader';
import { FlowFeedback } from '@/ui/commerce/FlowFeedback';
import { ui } from '@/ui/commerce/styles';
import { useParams } from '@/ui/hooks/useParams';
import { useTexts } from '@/ui/hooks/useTexts';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { leaveTo, openPage } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';

/**
 * `repository` falls back to the app's own, and the tests pass a fake through the same prop. All
 * hooks run before the first early return, so their order stays the same when the orders arrive.
 */
export function OrdersScreen({ repository = mobileRepositories.retail }) {
  const text = useTexts(TEXTS);
  const { status, checkoutOrderId, awaiting } = useParams('status', 'checkoutOrderId', 'awaiting');

  // the chosen tab is valid until the route's `status` changes
  const [chosen, setChosen] = useState<{ tab: OrderTab; status: string | undefined }>();
  // Derived while rendering, so no effect has to reset the tab. Example: on `status=toPay` the
  // user chooses `paid`, and `paid` holds while the route keeps that status. With another status
  // the stored pair no longer matches, and the route decides again. Only `toPay` opens its own
  // tab; any other value, or none, opens `all`.
  const tab = chosen && chosen.status === status ? chosen.tab : status === 'toPay' ? 'toPay' : 'all';
  // Kept apart from the tab, so a search stays in place when the user switches tabs.
  const [typed, setTyped] = useState('');
  const { known, list, countOf } = useOrderList(repository, tab, typed);

  // While `known` is undefined this is false, so loading isn't mistaken for having no orders. A
  // tab or search without hits is a different case, and ends in `empty` of the list below.
  if (known?.length === 0) {
    return (
      <FlowFeedback page={text.title} {...text.noOrders} onAction={toCart} onBack={toCart}>
        <BuyForMeLink to="orders" />
      </FlowFeedback>
    );
  }
  // Needs the order among the known ones and still unpaid. Until it is found there, or once its
  // status changes, the normal list shows even though the route still has the id.
  if (checkoutOrderId && known?.some((order) => order.id === checkoutOrderId && order.status === 'unpaid')) {
    // `confirmed` is text like other route params. The cards in the list open the same page with
    // the `id` alone.
    const params = { id: checkoutOrderId, confirmed: '1' };
    // `action` is passed separately because `handOff` and `yours` have no such text, unlike
    // `noOrders`, which brings its own.
    return (
      <FlowFeedback
        page={text.title}
        {...(awaiting === '1' ? text.handOff : text.yours)}
        action={text.viewOrder}
        onAction={() => openPage({ pathname: '/orders/[id]', params })}
        onBack={toCart}
      />
    );
  }

  // `onTab` saves the route's current status with the tab; without it the check above would
  // discard the choice at once. `list.retry` serves the failure view, and the header is given to
  // the list instead of standing above it.
  return (
    <View style={styles.page}>
      <CommerceHeader title={text.title} />
      <VelmoraList
        loadsAtEnd
        of={list}
        keyOf={({ id }) => id}
        renderItem={(order) => (
          <OrderCard
            order={order}
            onOpen={() => openPage({ pathname: '/orders/[id]', params: { id: order.id } })}
            onBuyAgain={() => openPage('/shop')}
          />
        )}
        header={
          <View style={styles.header}>
            <OrdersHeader
              intro={tab === 'toPay' ? text.toPay : text.yours}
              countOf={countOf}
              typed={typed}
              onType={setTyped}
              tab={tab}
              onTab={(next) => setChosen({ tab: next, status })}
            />
            <BuyForMeLink to="orders" />
          </View>
        }
        refreshes={false}
        loading={text.loading}
        sentence={text.loadError}
        failure={<VelmoraEmpty icon="error-outline" title={text.loadError} action={{ label: text.retry, onPress: list.retry }} />}
        empty={
          <VelmoraEmpty
            title={text.emptyTitle}
            description={text.emptyBody}
            action={{ label: text.emptyCta, onPress: () => openPage('/shop') }}
          />
        }
        footer={
          <Pressable role="button" aria-label={text.supportContact} onPress={openSupport} style={styles.support}>
            <MaterialIcon name="verified-user" size={18} color={velmoraColors.secondary} />
            <Text style={[ui.muted, styles.supportText]}>
              {`${text.supportQuestion} `}
              <Text style={ui.link}>{text.supportContact}</Text>
            </Text>
          </Pressable>
        }
      />
    </View>
  );
}

/**
 * Both the action and the way back when there are no orders, but only the way back on the checkout
 * page.
 */
const toCart = () => leaveTo('/cart');

/**
 * Shared by the English `toPay` and `handOff`; their Chinese descriptions differ, so those are
 * written out.
 */
const PLACED = 'Your order has been created. Review its items and services before proceeding to payment.';

/**
 * The grouped texts are spread into `FlowFeedback` or passed as the header's `intro`, so their
 * keys are prop names and can't be renamed here alone.
 */
const TEXTS = texts({
  title: ['Orders', '订单'],
  emptyTitle: ['No orders here yet', '暂无订单'],
  emptyBody: ['Orders that match this filter will appear in this list.', '符合当前筛选条件的订单会显示在这里。'],
  emptyCta: ['Start shopping', '去逛逛'],
  loading: ['Loading your orders…', '正在加载订单…'],
  loadError: ['Unable to load your orders.', '订单加载失败。'],
  retry: ['Try again', '重试'],
  supportQuestion: ['Problems with your order?', '订单遇到问题？'],
  supportContact: ['Contact our support team.', '联系我们的客服团队。'],
  viewOrder: ['View order', '查看订单'],
  noOrders: [
    {
      status: 'No orders',
      title: 'No orders yet',
      description: 'Choose items in your shopping cart to start a new order.',
      action: 'Go to cart',
    },
    {
      status: '暂无订单',
      title: '尚无订单',
      description: '在购物车中选择商品，开始创建订单。',
      action: '前往购物车',
    },
  ],
  yours: [
    {
      status: 'My orders',
      title: 'Your orders',
      description: 'View your confirmed order and its selected items, extra services and notes.',
    },
    { status: '我的订单', title: '您的订单', description: '查看已确认订单中的商品、增值服务和备注。' },
  ],
  toPay: [
    { status: 'Awaiting payment', title: 'Order confirmed', description: PLACED },
    { status: '等待付款', title: '订单已确认', description: '订单已创建。付款前请核对商品和服务。' },
  ],
  handOff: [
    { status: 'Awaiting payment', title: 'Order confirmed', description: PLACED },
    { status: '待付款', title: '订单已确认', description: '订单已创建，请查看商品及服务后继续付款。' },
  ],
});

/**
 * `flex: 1` on the page gives the list a bounded height to scroll in. `flexShrink` lets the
 * support sentence wrap beside its icon, because React Native doesn't shrink items in a row by
 * default.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: velmoraColors.canvas },
  header: { gap: 12 },
  support: {
    minHeight: 48,
    paddingVertical: 12,
    gap: 8,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
  },
  supportText: { flexShrink: 1 },
});
