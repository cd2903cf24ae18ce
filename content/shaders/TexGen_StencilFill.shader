// Draws a marking that is filled with a pattern.
@keywords OUTLINE BLUR NOISE
@property texture _StencilTex white
@property vector _StencilChannelMult 1 0 0 0
@property float _OutlineSize 0      // texels
@property float _BlurSize 0
@property float _NoisePower 0
@property vector _EffectColor 1 1 1 1
@include texgen
@include effects
@include fills
@pass Main cull off depth off blend _SrcBlend _DstBlend
@fragment
void main() {
  Point p = TakePoint();
  vec4 color = Fill(p.World.xy);
  color.a *= p.Color.a;
  Result = Marking(_StencilTex, _StencilChannelMult, p.Uv0.xy / p.Uv0.z, color) * _Alpha;
}
