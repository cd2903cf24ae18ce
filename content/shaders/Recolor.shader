// Replaces six hues of a skin by other colours. Hues between two of them get mixed colours. Grey pixels hardly change.
@property texture _MainTex white
@property vector _RedReplaceColor 1 0 0 0
@property vector _YellowReplaceColor 1 1 0 0
@property vector _GreenReplaceColor 0 1 0 0
@property vector _CyanReplaceColor 0 1 1 0
@property vector _BlueReplaceColor 0 0 1 0
@property vector _LilaReplaceColor 1 0 1 0
@pass Main cull off depth off replace
@fragment
vec3 HueSaturationValue(vec3 c) {
  float high = max(c.r, max(c.g, c.b)), low = min(c.r, min(c.g, c.b)), range = high - low;
  float hue = 0.0;
  if (range > 1e-5) {
    if (high == c.r) hue = mod((c.g - c.b) / range, 6.0);
    else if (high == c.g) hue = (c.b - c.r) / range + 2.0;
    else hue = (c.r - c.g) / range + 4.0;
  }
  return vec3(hue, high > 0.0 ? range / high : 0.0, high);
}
vec3 FromHue(float hue, float saturation, float value) {
  vec3 pure = clamp(abs(mod(hue + vec3(0.0, 4.0, 2.0), 6.0) - 3.0) - 1.0, 0.0, 1.0);
  return value * mix(vec3(1.0), pure, saturation);
}
// Mixes two replacement colours. A hue that isn't replaced (alpha 0) doesn't tint its neighbour.
vec4 Between(vec4 one, vec4 two, float way) {
  float first = one.a * (1.0 - way), second = two.a * way;
  return vec4((one.rgb * first + two.rgb * second) / max(first + second, 1e-4),
              mix(one.a, two.a, clamp(way * 2.0 - 0.5, 0.0, 1.0)));
}
void main() {
  vec4 old = texture(_MainTex, TakePoint().Uv0.xy);
  vec3 own = HueSaturationValue(old.rgb);
  vec4 steps[7] = vec4[7](_RedReplaceColor, _YellowReplaceColor, _GreenReplaceColor, _CyanReplaceColor,
                          _BlueReplaceColor, _LilaReplaceColor, _RedReplaceColor);
  int at = int(min(own.x, 5.999));
  vec4 replace = Between(steps[at], steps[at + 1], own.x - float(at));
  vec3 wanted = HueSaturationValue(replace.rgb);
  vec3 new = FromHue(wanted.x, min(own.y * wanted.y, 1.0), own.z * mix(1.0, wanted.z, own.y));
  Result = vec4(mix(old.rgb, new, replace.a * min(own.y * 1.6, 1.0)), old.a);
}
