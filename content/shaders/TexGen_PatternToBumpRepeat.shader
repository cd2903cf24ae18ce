// Draws the relief of a repeating pattern over a whole body part. Red is its height: 0.5 none, 1 raised, 0 a groove.
// The height varies from place to place, so that each scale has its own sheen.
@include noise
@include texgen
@pass Main cull off depth off blend _SrcBlend _DstBlend
@fragment
float At(vec2 at) { return Picked(Repeated(_MainTex, at, _TexStart.xy, _TexDimension.xy), _ChannelMult); }
void main() {
  Point p = TakePoint();
  vec2 at = p.Uv0.xy, dx = dFdx(at) * ReliefStep(), dy = dFdy(at) * ReliefStep();
  vec2 slope = vec2(At(at + dx) - At(at - dx), At(at + dy) - At(at - dy));
  vec2 place = gl_FragCoord.xy * TargetSize.zw * 32.0;
  slope *= 0.6 + 1.2 * SoftNoise(vec2(place.x + place.y, place.y - place.x));
  Result = Relief(slope * (p.Color.r * 2.0 - 1.0), p.Color.a * _Alpha);
}
