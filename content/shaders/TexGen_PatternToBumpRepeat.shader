// The relief of a pattern over a whole part. Red says how high it stands: 0.5 not at all, 1 a ridge, 0 a groove.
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
