// Pictures without their colours: what can't be used now.
@queue 4000
@property texture _MainTex white
@include ui
@pass Main cull off depth off blend _SrcBlend _DstBlend
@fragment
void main() {
  Point p = TakePoint();
  vec4 picture = p.Uv0.z > 0.5 ? vec4(1.0) : texture(_MainTex, p.Uv0.xy);
  float grey = dot(picture.rgb, vec3(0.3, 0.59, 0.11));
  Result = UiColor(p, vec4(vec3(mix(0.35, grey, 0.6)), picture.a * 0.8) * p.Color);
}
