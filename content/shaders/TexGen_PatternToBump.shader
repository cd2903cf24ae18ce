// Draws the relief of a marking. Red is its height: 0.5 none, 1 raised, 0 a groove.
@include texgen
@pass Main cull off depth off blend _SrcBlend _DstBlend
@fragment
void main() {
  Point p = TakePoint();
  vec2 uv = p.Uv0.xy / p.Uv0.z, dx = dFdx(uv) * ReliefStep(), dy = dFdy(uv) * ReliefStep();
  vec2 slope = vec2(Picked(texture(_MainTex, Inside(uv + dx)), _ChannelMult) - Picked(texture(_MainTex, Inside(uv - dx)), _ChannelMult),
                    Picked(texture(_MainTex, Inside(uv + dy)), _ChannelMult) - Picked(texture(_MainTex, Inside(uv - dy)), _ChannelMult));
  Result = Relief(slope * (p.Color.r * 2.0 - 1.0), p.Color.a * _Alpha);
}
