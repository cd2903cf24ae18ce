// Begins a map of depths with another one.
@property texture _MainTex white
@pass Main cull off
@fragment
void main() {
  gl_FragDepth = texture(_MainTex, TakePoint().Uv0.xy).r;
}
