// Darkened pictures with half of their saturation, for things that can't be used now.
@queue 4000
@property texture _MainTex white
@include ui
@pass Main cull off depth off blend _SrcBlend _DstBlend
@fragment
void main() {
  Point p = TakePoint();
  vec4 picture = p.Uv0.z > 0.5 ? vec4(1.0) : texture(_MainTex, p.Uv0.xy);
  float grey = dot(picture.rgb, vec3(0.3, 0.59, 0.11));
  vec3 pale = mix(vec3(grey), picture.rgb, 0.5);
  Result = UiColor(vec4(mix(vec3(0.03, 0.2, 0.32), pale, 0.58), picture.a * 0.95) * p.Color);
}
