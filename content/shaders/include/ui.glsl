// For everything that a canvas draws: clipping, and the shape of masks.
@property int _SrcBlend 5
@property int _DstBlend 10

#ifdef FRAGMENT
// Uv1 holds the edges left, bottom, right and top in pixels, Uv2 how softly they fade inwards.
vec4 UiColor(Point p, vec4 color) {
  vec4 inside = vec4(p.World.xy - p.Uv1.xy, p.Uv1.zw - p.World.xy);
  vec4 share = clamp(inside / max(p.Uv2, vec4(1e-3)), 0.0, 1.0);
  color.a *= min(min(share.x, share.y), min(share.z, share.w));
  if (color.a <= 0.002) discard;
  return color;
}
#endif
