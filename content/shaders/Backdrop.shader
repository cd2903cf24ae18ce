// Shows the blurred scene like frosted glass, behind windows that don't fill the screen.
@queue 4000
@property texture _MainTex white
@property texture _Backdrop black
@include ui
@pass Main cull off depth off blend _SrcBlend _DstBlend
@fragment
void main() {
  Point p = TakePoint();
  float shape = p.Uv0.z > 0.5 ? 1.0 : texture(_MainTex, p.Uv0.xy).a;
  vec3 behind = texture(_Backdrop, gl_FragCoord.xy * TargetSize.zw).rgb;
  Result = UiColor(vec4(behind, shape) * p.Color);
}
