// Funnel-shaped tufts. Uv0: texture coordinates, phase. Uv1: direction from the root, distance.
@include carpet
@include glass
#ifdef VERTEX
void Move(inout Vertex v) {
  v.Uv1.xyz = WayToWorld(v.Uv1.xyz);
  v.World = WithinGlass(v.World + v.Uv1.xyz * v.Uv1.w + Sway(v.Local, v.Uv0.z) * min(v.Uv1.w, 1.0));
  v.Color.rgb *= Patchy(v.World);
}
#endif
void Surface(Point p, inout Look look) {
#ifdef FRAGMENT
  vec4 tuft = texture(_MainTex, p.Uv0.xy);
  CutOut(tuft.a);
  float out_ = clamp(length(p.Uv1.xyz), 0.0, 1.0);   // 0 at the root
  look.Color = vec4(Mossy(tuft.rgb * p.Color.rgb) * mix(0.4, 1.1, out_), 1.0);
#endif
  look.Normal = SafeNormal(SafeNormal(ThroughNormal) + 0.6 * p.Uv1.xyz + 0.3 * ToCamera(p.World));
  look.Through = 0.4;
  look.Touch = 1.0;
}
@pass Main cull off
