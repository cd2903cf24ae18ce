// Draws the colours of the vertices.
@pass Main cull off depth off blend 1 10
@fragment
void main() {
  vec4 color = TakePoint().Color;
  Result = vec4(color.rgb * color.a, color.a);
}
