// For everything on a canvas: clipping and masks.
@property int _SrcBlend 5
@property int _DstBlend 10

#ifdef FRAGMENT
// Returns the colour, faded out towards the edges of the visible area. Uv1: left, bottom, right and top edge in pixels.
// Uv2: width of the soft border inside each edge.
vec4 UiColor(Point p, vec4 color) {
  vec4 inside = vec4(p.World.xy - p.Uv1.xy, p.Uv1.zw - p.World.xy);
  vec4 share = clamp(inside / max(p.Uv2, vec4(1e-3)), 0.0, 1.0);
  color.a *= min(min(share.x, share.y), min(share.z, share.w));
  if (color.a <= 0.002) discard;
  return color;
}
#endif
