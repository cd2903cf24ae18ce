// Copies the picture of one body part into the atlas.
@property texture _MainTex white
@pass Main cull off depth off
@fragment
void main() {
  Result = texture(_MainTex, TakePoint().Uv0.xy);
}
