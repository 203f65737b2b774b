// Where the goods come from: their Chinese titles, and the shops on each marketplace that sell them.

export const MARKETPLACES = ['TAOBAO', '1688', 'WEIDIAN', 'JD', 'POIZON', 'DOUYIN', 'PINDUODUO', 'XIAOHONGSHU'];

const SHOPS = ['山野户外', '木与布', '小巷杂货铺', '白日工作室', '拾光生活馆', '北岸数码'];

export function shopOf(index: number) {
  return { shopName: SHOPS[index % SHOPS.length], sourcePlatform: MARKETPLACES[index % MARKETPLACES.length] };
}

export const CHINESE_TITLES = new Map([
  ['classic-canvas-sneakers', '经典帆布鞋 男女同款低帮休闲鞋'],
  ['compact-mechanical-keyboard', '紧凑型机械键盘 68键热插拔'],
  ['portable-gan-charger', '便携氮化镓充电器 多口快充'],
  ['smart-desk-light', '智能护眼台灯 无级调光'],
  ['velmora-pocket-camera', '口袋相机 轻便旅行数码相机'],
  ['magnetic-wireless-power-bank', '磁吸无线充电宝 超薄便携'],
  ['ceramic-pour-over-set', '陶瓷手冲咖啡套装 滤杯分享壶'],
  ['linen-cushion-cover-pair', '亚麻抱枕套 两只装'],
  ['modular-desk-organizer', '模块化桌面收纳盒 实木'],
  ['soft-loop-bath-mat', '柔软毛圈浴室地垫 吸水防滑'],
  ['stackable-storage-crates', '可叠放收纳筐 折叠储物箱'],
  ['minimal-wall-clock', '极简静音挂钟 客厅时钟'],
  ['heavyweight-boxy-tee', '重磅纯棉宽松T恤'],
  ['utility-crossbody-bag', '多袋机能斜挎包'],
  ['relaxed-tapered-trousers', '宽松锥形休闲裤'],
  ['velmora-wireless-headphones', '无线降噪头戴式耳机'],
  ['recycled-knit-cap', '再生纱线针织帽'],
  ['everyday-overshirt', '日常工装衬衫外套'],
  ['packable-rain-shell', '可收纳防雨冲锋衣'],
  ['insulated-trail-bottle', '户外保温水壶 304不锈钢'],
  ['folding-camp-stool', '折叠露营凳 便携马扎'],
  ['compact-picnic-blanket', '便携野餐垫 防潮防水'],
  ['solar-camp-lantern', '太阳能露营灯 可充电'],
  ['waterproof-dry-bag', '防水桶包 漂流收纳袋'],
]);
