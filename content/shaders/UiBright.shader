// Highlighted pictures, which glow.
@queue 4000
@property texture _MainTex white
@property vector _Shine 1.0 0.95 0.7 0.45   // colour of the light, and its share
@include ui
@pass Main cull off depth off blend _SrcBlend _DstBlend
@fragment
void main() {
  Point p = TakePoint();
  vec4 picture = (p.Uv0.z > 0.5 ? vec4(1.0) : texture(_MainTex, p.Uv0.xy)) * p.Color;
  Result = UiColor(vec4(mix(picture.rgb, _Shine.rgb, _Shine.a), picture.a));
}
