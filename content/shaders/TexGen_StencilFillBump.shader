// Draws the relief of a marking that is filled with a pattern. Red is the height of background and pattern: 0.5 none, 1
// raised, 0 a groove.
@property texture _StencilTex white
@property vector _StencilChannelMult 1 0 0 0
@include texgen
@include fills
@pass Main cull off depth off blend _SrcBlend _DstBlend
@fragment
float HeightAt(vec2 uv, vec2 place) {
  return Picked(texture(_StencilTex, Inside(uv)), _StencilChannelMult) * (Fill(place).r * 2.0 - 1.0);
}
void main() {
  Point p = TakePoint();
  vec2 uv = p.Uv0.xy / p.Uv0.z, at = p.World.xy;
  vec2 du = dFdx(uv) * ReliefStep(), dv = dFdy(uv) * ReliefStep(), dx = dFdx(at) * ReliefStep(), dy = dFdy(at) * ReliefStep();
  vec2 slope = vec2(HeightAt(uv + du, at + dx) - HeightAt(uv - du, at - dx), HeightAt(uv + dv, at + dy) - HeightAt(uv - dv, at - dy));
  Result = Relief(slope, p.Color.a * _Alpha);
}
