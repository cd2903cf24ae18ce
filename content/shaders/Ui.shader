// The default shader for everything on a canvas.
@queue 4000
@property texture _MainTex white
@property texture _Letters white
@include ui
@pass Main cull off depth off blend _SrcBlend _DstBlend
@fragment
void main() {
  Point p = TakePoint();
  float source = p.Uv0.z;   // 0: picture, 1: no texture, 2: letters
  vec4 picture = source < 0.5 ? texture(_MainTex, p.Uv0.xy) : source < 1.5 ? vec4(1.0) : texture(_Letters, p.Uv0.xy);
  Result = UiColor(picture * p.Color);
}
