// Decorations that are cut out by the alpha of their texture.
@keywords MOSS SICK_V2
@property texture _MainTex white
@property texture _BumpMap flat
@property float _SeeThrough 0.4
@property float _Sickness 0
#define THIN
@include lit
void Surface(Point p, inout Look look) {
#ifdef FRAGMENT
  vec4 skin = texture(_MainTex, p.Uv0.xy);
  float change = max(fwidth(skin.a), 0.02);
  if (skin.a < clamp(0.55 - change, 0.2, 0.5)) discard;
  vec3 color = skin.rgb;
#ifdef SICK_V2
  color = mix(color, vec3(0.80, 0.79, 0.75), 0.8 * clamp(_Sickness, 0.0, 1.0));
#endif
  look.Color = vec4(color, 1.0);
  look.Normal = TangentNormal(p, texture(_BumpMap, p.Uv0.xy));
  look.Through = _SeeThrough;
#endif
}
@pass Main cull off
