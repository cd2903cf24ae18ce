// Copies a depth map.
@property texture _MainTex white
@pass Main cull off
@fragment
void main() {
  gl_FragDepth = texture(_MainTex, TakePoint().Uv0.xy).r;
}
