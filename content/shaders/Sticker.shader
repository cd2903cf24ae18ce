// Draws a sticker over the previous ones. The result has premultiplied alpha.
@property texture _MainTex white
@pass Main cull off depth off blend 1 10
@fragment
void main() {
  vec4 color = texture(_MainTex, TakePoint().Uv0.xy);
  Result = vec4(color.rgb * color.a, color.a);
}
