// Bare places take the mean of what is painted around them; "_Step" is the way to there.
@property texture _MainTex white
@property vector _Step 0 0 0 0
@pass Main cull off depth off
@fragment
void main() {
  vec2 uv = TakePoint().Uv0.xy;
  Result = texture(_MainTex, uv);
  if (Result.a > 0.0) return;
  vec4 sum = vec4(0.0);
  float count = 0.0;
  for (int i = 0; i < 9; ++i) {
    vec4 near = texture(_MainTex, uv + _Step.xy * vec2(float(i % 3 - 1), float(i / 3 - 1)));
    if (near.a <= 0.0) continue;
    sum += near;
    count += 1.0;
  }
  if (count > 0.0) Result = sum / count;
}
