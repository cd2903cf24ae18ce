// Shifts the colours of a texture of gravel. Its alpha stays as it is.
@property texture _MainTex white
@property float _Hue 0          // 1: once around all hues
@property float _Saturation 0
@include color
@pass Main cull off depth off replace
@fragment
void main() {
  Result = texture(_MainTex, TakePoint().Uv0.xy);
  vec3 hsv = ToHsv(Result.rgb);
  Result.rgb = FromHsv(vec3(fract(hsv.x + _Hue), clamp(hsv.y + _Saturation, 0.0, 1.0), hsv.z));
}
