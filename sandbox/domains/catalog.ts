import { routes } from '../router';
import { keep, scenario } from '../state';

const catalog = keep(() => ({
  categories: [
    category('2001', 'APPAREL', 'apparel', '服饰', 'Apparel'),
    category('2002', 'BAGS_FOOTWEAR', 'bags-footwear', '鞋靴箱包', 'Bags & Footwear'),
    category('2003', 'HOME_STORAGE', 'home-storage', '家居收纳', 'Home & Storage'),
    category('2004', 'KITCHENWARE', 'kitchenware', '厨房用品', 'Kitchenware'),
    category('2005', 'STATIONERY', 'stationery', '文具办公', 'Stationery & Office'),
    category('2006', 'JEWELRY', 'jewelry', '饰品配件', 'Jewelry & Accessories'),
    category('2007', 'PET', 'pet', '宠物用品', 'Pet Supplies'),
    category('2008', 'TOOLS', 'tools', '五金工具', 'Tools & Hardware'),
  ].map((entry, sortOrder) => ({ ...entry, sortOrder })),
}));

export const catalogRoutes = routes({
  'GET /public/catalog/categories': () => catalog.categories,
});

scenario('empty-catalog', () => {
  catalog.categories = [];
});

function category(id: string, code: string, slug: string, nameZh: string, nameEn: string) {
  return {
    id,
    parentId: null,
    code,
    slug,
    nameZh,
    nameEn,
    description: '',
    iconRef: null,
    status: 'ACTIVE',
    navigationVisible: true,
    path: [nameEn],
    version: 1,
  };
}
