// What canvases draw unless a graphic has a material of its own.
@queue 4000
@property texture _MainTex white
@include ui
@pass Main cull off depth off blend _SrcBlend _DstBlend
@fragment
void main() {
  Point p = TakePoint();
  Result = UiColor(p, texture(_MainTex, p.Uv0.xy) * p.Color);
}
