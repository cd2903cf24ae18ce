// Draws the relief of a repeating pattern over a whole body part. Red is its height: 0.5 none, 1 raised, 0 a groove.
@include texgen
@pass Main cull off depth off blend _SrcBlend _DstBlend
@fragment
float At(vec2 at) { return Picked(Repeated(_MainTex, at, _TexStart.xy, _TexDimension.xy), _ChannelMult); }
void main() {
  Point p = TakePoint();
  vec2 at = p.Uv0.xy, dx = dFdx(at) * ReliefStep(), dy = dFdy(at) * ReliefStep();
  vec2 slope = vec2(At(at + dx) - At(at - dx), At(at + dy) - At(at - dy));
  Result = Relief(slope * (p.Color.r * 2.0 - 1.0), p.Color.a * _Alpha);
}
