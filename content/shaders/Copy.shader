// Copies the texture without changes.
@property texture _MainTex white
@pass Main cull off depth off
@fragment
void main() {
  Result = texture(_MainTex, TakePoint().Uv0.xy);
}
