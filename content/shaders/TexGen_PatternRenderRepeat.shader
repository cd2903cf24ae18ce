// Draws a repeating pattern over a whole body part.
@include texgen
@pass Main cull off depth off blend _SrcBlend _DstBlend
@fragment
void main() {
  Point p = TakePoint();
  float cover = Picked(Repeated(_MainTex, p.Uv0.xy, _TexStart.xy, _TexDimension.xy), _ChannelMult) * p.Color.a * _Alpha;
  Result = vec4(p.Color.rgb * cover, cover);
}
