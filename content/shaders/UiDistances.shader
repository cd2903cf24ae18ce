// Icons over the scene that stay sharp at any size, with a dark halo. The second texture contains the distances to
// their edges, at the same positions as in the first.
@queue 4000
@property texture _MainTex white
@property texture _Distances black
@property vector _Halo 0.02 0.1 0.17 0.6
@property float _Icon 1   // 0: only the halo
@include ui
@pass Main cull off depth off blend _SrcBlend _DstBlend
@fragment
void main() {
  Point p = TakePoint();
  float inside = texture(_Distances, p.Uv0.xy).a;   // 0.5 at the edge
  float icon = _Icon * clamp((inside - 0.5) / max(fwidth(inside), 0.01) + 0.5, 0.0, 1.0);
  float halo = _Halo.a * smoothstep(0.02, 0.5, inside) * (1.0 - icon);
  vec3 color = (p.Color.rgb * icon + _Halo.rgb * halo) / max(icon + halo, 0.001);
  Result = UiColor(vec4(color, (icon + halo) * p.Color.a));
}
