// Gives unpainted pixels the mean colour of the painted ones around them. "_Step" is the distance to these. With
// "_Shrink", all pixels get the mean.
@property texture _MainTex white
@property vector _Step 0 0 0 0
@property float _Shrink 0
@pass Main cull off depth off
@fragment
void main() {
  vec2 uv = TakePoint().Uv0.xy;
  Result = texture(_MainTex, uv);
  // Painted pixels keep their colour, so they don't need the loop.
  int around = Result.a > 0.0 && _Shrink == 0.0 ? 0 : 9;
  vec4 sum = vec4(0.0);
  float count = 0.0;
  for (int i = 0; i < around; ++i) {
    vec4 near = texture(_MainTex, uv + _Step.xy * vec2(float(i % 3 - 1), float(i / 3 - 1)));
    if (near.a <= 0.0) continue;
    sum += near;
    count += 1.0;
  }
  if (count > 0.0) Result = sum / count;
}
