// Shows the reflection that was drawn for this mirror, at the same position on the screen.
@property texture _MainTex black
@property vector _Color 1 1 1 1
@pass Main
@fragment
void main() {
  vec4 clip = WorldToClip * vec4(TakePoint().World, 1.0);
  vec2 uv = clip.xy / clip.w * 0.5 + 0.5;
  Result = texture(_MainTex, uv) * _Color;
}
