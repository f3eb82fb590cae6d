/** What is drawn and written with. */
export const palette = [
  { colour: '#fa4d32', name: '红色' },
  { colour: '#ff7f1e', name: '橙色' },
  { colour: '#2da24a', name: '绿色' },
  { colour: '#f2f2f2', name: '白色' },
  { colour: '#222222', name: '黑色' },
  { colour: '#1f8be5', name: '蓝色' },
  { colour: '#4e43db', name: '紫色' },
] as const
