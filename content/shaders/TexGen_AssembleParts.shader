// Puts the picture of one part into the atlas, in place of what was there.
@property texture _MainTex white
@pass Main cull off depth off
@fragment
void main() {
  Result = texture(_MainTex, TakePoint().Uv0.xy);
}
