// Calculates the mean and the mean square of the heights around each point of a height map, within two distances.
@property texture _MainTex white
@property vector _Reach 0 0 0 0   // the smaller and the greater distance, as shares of the map
@pass Main cull off depth off
@fragment
vec2 Mean(vec2 at, vec2 reach) {
  vec2 sum = vec2(0.0);
  for (int i = 0; i < 24; ++i) {
    float angle = float(i) * 2.39996, far = sqrt((float(i) + 0.5) / 24.0);
    float height = 1.0 - texture(_MainTex, at + vec2(cos(angle), sin(angle)) * far * reach).r;
    sum += vec2(height, height * height);
  }
  return sum / 24.0;
}
void main() {
  vec2 at = TakePoint().Uv0.xy;
  Result = vec4(Mean(at, _Reach.xy), Mean(at, _Reach.zw));
}
