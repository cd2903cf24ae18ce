// Draws a single scale. The texture contains its colour and shape, the vertices its brightness.
@property texture _MainTex white
@pass Main cull off depth off blend 1 10
@fragment
void main() {
  Point p = TakePoint();
  vec4 scale = texture(_MainTex, p.Uv0.xy);
  Result = vec4(scale.rgb * p.Color.rgb * scale.a, scale.a);
}
