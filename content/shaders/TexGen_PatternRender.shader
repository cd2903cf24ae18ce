// Draws a marking: a pattern's shape in the colour of the vertices.
@keywords OUTLINE BLUR NOISE
@property float _OutlineSize 0      // texels
@property float _BlurSize 0
@property float _NoisePower 0
@property vector _EffectColor 1 1 1 1
@include texgen
@include effects
@pass Main cull off depth off blend _SrcBlend _DstBlend
@fragment
void main() {
  Point p = TakePoint();
  vec2 uv = p.Uv0.xy / p.Uv0.z;
  Result = Marking(_MainTex, _ChannelMult, uv, p.Color) * _Alpha;
}
