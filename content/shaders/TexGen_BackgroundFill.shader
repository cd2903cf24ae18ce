// Fills a whole body part with a pattern.
@include texgen
@include fills
@pass Main cull off depth off blend _SrcBlend _DstBlend
@fragment
void main() {
  vec4 color = Fill(TakePoint().World.xy);
  Result = vec4(color.rgb * color.a, color.a) * _Alpha;
}
