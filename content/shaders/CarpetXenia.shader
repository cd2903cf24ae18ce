// Xenia polyps that open and close, each in its own rhythm. Uv0: texture coordinates, width, height. Uv1: normal. Uv2:
// direction outwards, position along the arm from 0 to 2. Uv3: position of the root.
@include carpet
void Move(inout Vertex v) {
  float phase = fract(sin(dot(v.Uv3.xyz, vec3(1.7, 3.1, 2.3))) * 437.5) * 6.2832;
  float pulse = 0.5 + 0.5 * sin(_MyTime.y * 1.6 + phase), beat = pulse * pulse;   // 1: open
  float along = v.Uv2.w, size = v.Uv0.w;
  v.World += v.Uv2.xyz * along * size * mix(0.07, 0.24, beat);
  v.World += v.Uv1.xyz * along * size * mix(0.10, -0.03, beat) * step(0.5, along);
  v.World += Sway(v.Uv3.xyz, phase) * size * 0.3;
  v.Normal = normalize(v.Uv1.xyz * 0.7 + v.Uv2.xyz);
}
void Surface(Point p, inout Look look) {
#ifdef FRAGMENT
  vec4 skin = texture(_MainTex, p.Uv0.xy);
  CutOut(skin.a);
  look.Color = vec4(Mossy(skin.rgb * p.Color.rgb) * mix(0.75, 1.1, clamp(p.Uv2.w * 0.5 + 0.3, 0.0, 1.0)), 1.0);
#endif
  look.Normal = SafeNormal(SafeNormal(ThroughNormal) + 0.4 * ToCamera(p.World));
  look.Through = 0.5;
  look.Touch = 8.0;   // light gets in between the pale stems
}
@pass Main cull off
