// What canvases draw unless a graphic has a material of its own.
@queue 4000
@property texture _MainTex white
@include ui
@pass Main cull off depth off blend _SrcBlend _DstBlend
@fragment
void main() {
  Point p = TakePoint();
  vec4 picture = p.Uv0.z > 0.5 ? vec4(1.0) : texture(_MainTex, p.Uv0.xy);   // z: it has none
  Result = UiColor(p, picture * p.Color);
}
