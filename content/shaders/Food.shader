// Flakes of food. The texture contains four of them.
@property texture _MainTex white
@include lit
void Surface(Point p, inout Look look) {
#ifdef FRAGMENT
  vec4 flake = texture(_MainTex, p.Uv0.xy);
  if (flake.a < 0.5) discard;
  look.Color = vec4(flake.rgb, 1.0);
  look.Through = 0.5;
#endif
}
@pass Main cull off
